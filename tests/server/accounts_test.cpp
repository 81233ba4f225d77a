// The partner's sign-in, from the browser back into the game and on to the club.
#include <gtest/gtest.h>

#include "proto/zqhttp.grpc.pb.h"
#include "tests/server/phone.h"
#include "tests/server/web_calls.h"

namespace game::server {
namespace {

struct Accounts : testing::Test {
  engine::HttpReply Post(const std::string& path, const std::string& body) {
    return Wait({.url = server.files_address() + path, .method = "POST", .headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                 .body = body, .most_redirects = 0});
  }
  // Where the browser goes next.
  std::string Submit(const std::string& form, const std::string& back = "longscarf%3A%2F%2F") {
    return Post("/account/", form + "&state=n1&redirect_uri=" + back).headers["location"];
  }
  std::string Authenticate(const std::string& flow, const std::string& parameters) {
    std::string ask = R"({"ClientId":"none","AuthFlow":")" + flow + R"(","AuthParameters":{)" + parameters + "}}";
    return Post("/identity/InitiateAuth", ask).body;
  }
  static std::string Between(const std::string& text, const std::string& from, const std::string& to) {
    size_t at = text.find(from) + from.size();
    return text.substr(at, text.find(to, at) - at);
  }
  void SignIn(const std::string& link) {
    phone.token = Between(link, "data[access_token]=", "&");
    phone.account = Between(link, "data[me]=", "&");
  }
  engine::TemporaryFolder folder;
  LocalServer server{{.data = folder.path() + "/server"}};
  Phone phone{server};
  const std::string open = "step=open&email=ana%40example.org&password=tea+and+toast";
};

TEST_F(Accounts, KeepTheirClubOnAnyPhone) {
  std::string link = Submit(open);
  ASSERT_TRUE(link.starts_with("longscarf://?status=SUCCESS&")) << link;
  EXPECT_TRUE(link.ends_with("&state=n1"));
  SignIn(link);
  EXPECT_EQ(phone.LogIn(), ResultCode::OwnerNotFound);
  phone.Found();
  int club = phone.user;

  Phone other(server, "another phone");
  std::swap(other, phone);
  SignIn(Submit("step=sign-in&email=Ana%40Example.org&password=tea+and+toast"));
  ASSERT_EQ(phone.LogIn(), ResultCode::Success);
  EXPECT_EQ(phone.user, club);
  phone.uuid.assign(65, 'a');
  EXPECT_EQ(phone.LogIn(), ResultCode::UnknownError) << "it would be kept";
  phone.token.back() ^= 1, phone.uuid.pop_back();
  EXPECT_EQ(phone.LogIn(), ResultCode::ZqProfileApiErrFailed);
  other.token.clear(), other.account.clear();
  EXPECT_EQ(other.LogIn(), ResultCode::OwnerNotFound) << "the device alone doesn't open the account's club";
}

TEST_F(Accounts, MayAskForASecondCode) {
  Submit(open + "&second_code=1234");
  SignIn(Submit("step=sign-in&email=ana%40example.org&password=tea+and+toast"));
  EXPECT_EQ(phone.LogIn(), ResultCode::ZqbridgeMfaRequierdErr);
  std::string step = "step=code&access_token=" + phone.token + "&second_code=";
  EXPECT_EQ(Submit(step + "4321"), "");
  std::string page = "/account/?step=mfa&redirect_uri=longscarf%3A%2F%2F&access_token=" + phone.token;
  EXPECT_EQ(Post(page, step + "1234").headers["location"], "longscarf://?status=SUCCESS") << "as browsers do";
  EXPECT_EQ(phone.LogIn(), ResultCode::OwnerNotFound);

}

// Whoever knows the password signs in anew for each code that he guesses, or guesses with several tokens in turn.
TEST_F(Accounts, CloseForADayAfterThreeWrongCodes) {
  Submit(open + "&second_code=1234");
  const std::string password = "step=sign-in&email=ana%40example.org&password=tea+and+toast";
  std::vector<std::string> codes;
  for (int i = 0; i < 4; ++i) {
    SignIn(Submit(password));
    codes.push_back("step=code&access_token=" + phone.token + "&second_code=");
  }
  EXPECT_EQ(Submit(codes[0] + "1"), "");
  EXPECT_EQ(Submit(codes[1] + "2"), "");
  SignIn(Submit(password));
  const std::string page = Post("/account/", codes[2] + "3&redirect_uri=longscarf://").body;
  EXPECT_NE(page.find("data-said=\"closed\""), page.npos);
  for (int i : {0, 2, 3}) EXPECT_EQ(Submit(codes[i] + "1234"), "") << "too late";
  EXPECT_EQ(Submit(password), "");
  server.MoveClock(25 * 3600);
  SignIn(Submit(password));
  EXPECT_NE(Submit("step=code&access_token=" + phone.token + "&second_code=1234"), "");
  EXPECT_EQ(phone.LogIn(), ResultCode::OwnerNotFound);
}

TEST_F(Accounts, AreClosedToTheWrongPassword) {
  EXPECT_NE(Submit(open), "");
  EXPECT_EQ(Submit(open), "") << "there is one already";
  EXPECT_EQ(Submit("step=sign-in&email=ana%40example.org&password=tea+and+coffee"), "");
  EXPECT_EQ(Submit("step=open&email=bo%40example.org&password=short"), "");
  EXPECT_EQ(Submit("step=sign-in&email=ana%40example.org&password=tea+and+toast", "https%3A%2F%2Fexample.org"), "")
      << "tokens go to the game only";
  std::string page = Post("/account/", "step=sign-in&redirect_uri=longscarf://%22%3E%3Cscript%3E").body;
  EXPECT_EQ(page.find("<script>"), page.npos);
}

// Whoever guesses at the page goes on guessing at the door for programs.
TEST_F(Accounts, CloseForADayAfterThreeWrongPasswords) {
  Submit(open);
  const auto at_page = [&](const std::string& password) {
    return !Submit("step=sign-in&email=ana%40example.org&password=" + password).empty();
  };
  const auto at_program = [&](const std::string& password) {
    const std::string given = R"("USERNAME":"ana@example.org","PASSWORD":")" + password + "\"";
    return Authenticate("USER_PASSWORD_AUTH", given).find("AccessToken") != std::string::npos;
  };
  EXPECT_FALSE(at_page("coffee"));
  EXPECT_FALSE(at_program("cocoa"));
  EXPECT_TRUE(at_page("tea+and+toast")) << "which is forgiven";
  EXPECT_FALSE(at_program("coffee"));
  EXPECT_FALSE(at_page("cocoa"));
  EXPECT_FALSE(at_program("milk"));
  EXPECT_FALSE(at_program("tea and toast"));
  const std::string form = "step=sign-in&redirect_uri=longscarf://&email=ana%40example.org&password=tea+and+toast";
  const std::string page = Post("/account/", form).body;
  EXPECT_NE(page.find("data-said=\"closed\""), page.npos);
  EXPECT_NE(page.find("value=\"ana&#64;example&#46;org\""), page.npos) << "the address needn't be written again";
  server.MoveClock(25 * 3600);
  EXPECT_TRUE(at_page("tea+and+toast"));
}

TEST_F(Accounts, AlsoServePrograms) {
  Submit(open);
  const auto auth = [&](const std::string& flow, const std::string& given) { return Authenticate(flow, given); };
  std::string password = R"("PASSWORD":"tea and toast","REFRESH_TOKEN":"","USERNAME":"ana@example.org")";
  std::string refresh = Between(auth("USER_PASSWORD_AUTH", password), R"("RefreshToken":")", "\"");
  std::string renewal = R"("PASSWORD":"","REFRESH_TOKEN":")" + refresh + R"(","USERNAME":"")";
  std::string access = Between(auth("REFRESH_TOKEN_AUTH", renewal), R"("AccessToken":")", "\"");
  EXPECT_EQ(Post("/identity/GetUser", R"({"AccessToken":")" + access + R"("})").body,
            R"({"Username":"1","UserAttributes":[{"Name":"email","Value":"ana@example.org"}]})");

  std::string guess = R"("USERNAME":"ana@example.org","PASSWORD":"?")";
  EXPECT_EQ(auth("USER_PASSWORD_AUTH", guess), R"({"__type":"NotAuthorizedException"})");
  EXPECT_EQ(auth("USER_PASSWORD_AUTH", ""), R"({"__type":"InvalidParameterException"})");
  server.MoveClock(400 * 86400);
  EXPECT_EQ(auth("REFRESH_TOKEN_AUTH", renewal), R"({"__type":"ExpiredCodeException"})");
}

TEST_F(Accounts, TellTheGameTheirAddress) {
  SignIn(Submit(open));
  phone.Found();
  zqhttp::GetZQUserProfileRequest ask;
  zqhttp::GetZQUserProfileResponse reply;
  ask.set_zqid(phone.account);
  ASSERT_EQ(phone.Ask(&zqhttp::ZqhttpService::Stub::GetZQUserProfile, ask, reply), ResultCode::Success);
  EXPECT_EQ(reply.profile_data().email(), "ana@example.org");
  ask.set_zqid("7");
  EXPECT_EQ(phone.Ask(&zqhttp::ZqhttpService::Stub::GetZQUserProfile, ask), ResultCode::ZqProfileApiErrInvalidUser);
}

}  // namespace
}  // namespace game::server
