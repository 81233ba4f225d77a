#include "game/net/identity.h"

#include "game/net/network_define.h"
#include "tests/game/net/peer.h"
#include "tests/support/http_server.h"

namespace game {

using testing_device::Answer;

struct Identities : testing_net::ClientTest {
  Answer answer;
  std::string asked;
  testing_device::HttpServer service{
      [this](const testing_device::Ask& ask) { return asked = ask.path + ask.body, answer; }};
  void SetUp() override {
    ClientTest::SetUp();
    Network::ServerEnv env = Network::NetworkDefine::serverEnv();
    env.amazonCognitoRegionEndpoint = service.url("/");
    env.amazonCognitoClientId = "app";
    Network::NetworkDefine::SetServerEnv(env);
  }
  void Wait(engine::Task<> call) { RunFrames([&] { return !call.running(); }); }
};

TEST_F(Identities, SignInWithAPasswordOrRenewAnEarlierSignIn) {
  answer.body = R"({"AuthenticationResult":{"AccessToken":"access","ExpiresIn":3600}})";
  std::string token;
  auto keep = [&](const IdentityTokens& tokens) { token = tokens.AccessToken; };
  Wait(CognitoInitiateAuth("a@b.example", "pass").Send(keep));
  EXPECT_EQ(token, "access");
  EXPECT_EQ(asked, R"(/InitiateAuth{"ClientId":"app","AuthFlow":"USER_PASSWORD_AUTH",)"
                   R"("AuthParameters":{"PASSWORD":"pass","REFRESH_TOKEN":"","USERNAME":"a@b.example"}})");
  Wait(CognitoInitiateAuth("earlier").Send(keep));
  EXPECT_EQ(asked, R"(/InitiateAuth{"ClientId":"app","AuthFlow":"REFRESH_TOKEN_AUTH",)"
                   R"("AuthParameters":{"PASSWORD":"","REFRESH_TOKEN":"earlier","USERNAME":""}})");

  answer.body = R"({"Username":"ann","UserAttributes":[{"Name":"email","Value":"a@b.example"}]})";
  std::string mail;
  Wait(CognitoGetUserRequest("access").Send([&](const IdentityUser& user) { mail = user.UserAttributes.at(0).Value; }));
  EXPECT_EQ(mail, "a@b.example");
  EXPECT_EQ(asked, R"(/GetUser{"AccessToken":"access"})");
}

TEST_F(Identities, TellWhyTheyWereRefused) {
  const struct { Answer answer; IdentityResultCode code; } cases[] = {
      {{.status = 400, .body = R"({"__type":"InvalidParameterException"})"}, IdentityResultCode::InvalidParameter},
      {{.status = 400, .body = R"({"__type":"NotAuthorizedException"})"}, IdentityResultCode::NotAuthorized},
      {{.status = 400, .body = R"({"__type":"ExpiredCodeException"})"}, IdentityResultCode::ExpiredToken},
      {{.status = 500}, IdentityResultCode::OtherError},
      {{.body = "hello"}, IdentityResultCode::OtherError},
  };
  for (auto& c : cases) {
    for (bool claims : {true, false}) {
      errors.clear();
      answer = c.answer;
      IdentityResultCode told = IdentityResultCode::Success;
      Wait(CognitoInitiateAuth("a", "b").Send({}, [&](IdentityResultCode code) { return told = code, claims; }));
      EXPECT_EQ(told, c.code);
      ASSERT_EQ(errors.size(), claims ? 0u : 1u);
      const std::string number = "Code " + std::to_string(int(c.code));
      if (!claims) EXPECT_TRUE(errors[0].message.ends_with(number)) << errors[0].message;
    }
  }
}

}  // namespace game
