// Pictures by name, and textures that come from elsewhere.
#include "engine/render/sprites.h"

#include <cstdio>

#include <jpeglib.h>

#include "engine/render/texture.h"
#include "tests/engine/render/scene.h"

namespace testing_pictures {

struct SpriteTest : PictureTest {};

TEST_F(SpriteTest, AreFoundByEveryNameTheyGoBy) {
  struct Case {
    const char* name;
    Vec2 size;
  };
  for (Case c : {Case{"panel", {48, 48}}, {"Common/Bg/Bg001", {1334, 750}}, {"Common/Bg/Bg001.png", {1334, 750}},
                 {"WIFI_00", {32, 32}}, {"bundles/item1/item_medal_gold", {128, 128}}}) {
    const Sprite* sprite = Sprites::Find(c.name);
    ASSERT_TRUE(sprite) << c.name;
    EXPECT_EQ(sprite->size, c.size) << c.name;
    EXPECT_TRUE(Sprites::Read(c.name)) << c.name;
  }
}

TEST_F(SpriteTest, ThatAreMissingReadAsNoneAndAreLoggedOnce) {
  int warnings = 0;
  ListenToLog([&](LogLevel, std::string_view line) { warnings += line.find("No/Such") != line.npos; });
  Open();
  PutImage("No/Such", 0, 0, 100, 100);
  EXPECT_EQ(At(Look(), 50, 50), "000000");
  EXPECT_EQ(Sprites::Find("No/Such"), nullptr);
  ListenToLog({});
  EXPECT_EQ(warnings, 1);
}

TEST_F(SpriteTest, MadeOfLayersWearTheClubsColours) {
  auto reddest = [] {
    Pixels medal = Sprites::Read("bundles/item1/item_medal_gold");
    int red = 0;
    for (size_t i = 0; i < medal.rgba.size(); i += 4)
      red += medal.rgba[i] > 120 && medal.rgba[i + 1] < 10 && medal.rgba[i + 2] < 10 && medal.rgba[i + 3] > 250;
    return red;
  };
  int before = reddest();
  Sprites::SetTint("club1", Hex("ff0000"));
  EXPECT_GT(reddest(), before + 100);
  Sprites::SetTint("club1", Hex("5b2a6b"));
}

TEST_F(SpriteTest, AreComposedToAFace) {
  Pixels face = Sprites::Compose({{"face_head_oval", Hex("00ff00")}, {"face_eyes_dot_smile", {}}, {"no_such_layer", {}}});
  ASSERT_EQ(face.width, 512);
  int skin = 0, eyes = 0;
  for (int y = 0; y < face.height; ++y)
    for (int x = 0; x < face.width; ++x) {
      skin += At(face, x, y) == "00ff00";
      eyes += face.At(x, y)[1] < 80 && face.At(x, y)[3] == 255;
    }
  EXPECT_GT(skin, 10000);
  EXPECT_GT(eyes, 100);
}

TEST_F(SpriteTest, ReleasedWhileHiddenComeBack) {
  Open();
  Screen::Draw();
  Sprites::ReleaseUnused();
  GameObject& ball = PutImage("icon_ball", 0, 0, 64, 64).object();
  PutImage("panel", 100, 0, 100, 100);
  PutImage("Common/Bg/Bg001", 0, 200, 1334, 550);
  Pixels before = Look();
  EXPECT_EQ(Sprites::loaded(), 3);
  ball.SetActive(false);
  Screen::Draw();
  Sprites::ReleaseUnused();
  EXPECT_EQ(Sprites::loaded(), 2);
  ball.SetActive(true);
  EXPECT_EQ(Look().rgba, before.rgba);
}

TEST_F(SpriteTest, ShrinkWithoutFlicker) {
  Open();
  PutImage("", 0, 0, 100, 100, Hex("ffffff"));
  PutImage("face_shirt_stripes_club2", 0, 0, 24, 24, Hex("000000"));   // 512 pixels on 24
  Pixels picture = Look();
  int grey = 0;
  for (int x = 0; x < 24; ++x) grey += picture.At(x, 21)[0] > 10 && picture.At(x, 21)[0] < 245;
  EXPECT_GT(grey, 0);   // edges are mixed, not picked
}

static std::string Jpeg(int width, int height, uint8_t grey) {
  jpeg_compress_struct jpeg{};
  jpeg_error_mgr error;
  jpeg.err = jpeg_std_error(&error);
  jpeg_create_compress(&jpeg);
  unsigned char* bytes = nullptr;
  unsigned long size = 0;
  jpeg_mem_dest(&jpeg, &bytes, &size);
  jpeg.image_width = width;
  jpeg.image_height = height;
  jpeg.input_components = 1;
  jpeg.in_color_space = JCS_GRAYSCALE;
  jpeg_set_defaults(&jpeg);
  jpeg_start_compress(&jpeg, TRUE);
  std::vector<uint8_t> row(width, grey);
  for (int y = 0; y < height; ++y) {
    JSAMPROW rows = row.data();
    jpeg_write_scanlines(&jpeg, &rows, 1);
  }
  jpeg_finish_compress(&jpeg);
  std::string result(reinterpret_cast<char*>(bytes), size);
  std::free(bytes);
  jpeg_destroy_compress(&jpeg);
  return result;
}

TEST_F(SpriteTest, DownloadedPicturesAreDrawnAndBrokenOnesAreNone) {
  Open();
  std::string jpeg = Jpeg(40, 30, 128), png = EncodePng(DecodePicture(jpeg));
  for (auto& bytes : {jpeg, png}) {
    auto texture = Texture::FromBytes(bytes);
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->width(), 40);
    RawImage& image = Put(0, 0, 100, 100).Add<RawImage>();
    image.SetTexture(texture);
    image.SetNativeSize();
    Pixels picture = Look();
    EXPECT_NEAR(picture.At(20, 15)[0], 128, 2);
    EXPECT_EQ(At(picture, 45, 15), "000000");
    image.object().DestroyNow();
  }
  EXPECT_FALSE(Texture::FromBytes("<html>"));
  EXPECT_FALSE(Texture::FromBytes(png.substr(0, png.size() / 2)));
  EXPECT_FALSE(Texture::FromBytes(jpeg.substr(0, 100)));
}

TEST_F(SpriteTest, TexturesAreWrittenInPartAndReadBack) {
  Open();
  auto texture = Texture::Make(Pixels(4, 4), true);
  RawImage& image = Put(0, 0, 400, 400).Add<RawImage>();
  image.SetTexture(texture);
  EXPECT_EQ(At(Look(), 150, 50), "000000");
  Pixels dot(1, 1);
  dot.rgba = {255, 0, 0, 255};
  texture->Write(1, 0, dot);
  texture->Write(9, 9, dot);   // outside: nothing happens
  Pixels picture = Look();
  EXPECT_EQ(At(picture, 150, 50), "ff0000");
  EXPECT_EQ(At(picture, 50, 50), "000000");
  EXPECT_EQ(At(picture, 150, 150), "000000");
  EXPECT_EQ(texture->Read().At(1, 0)[0], 255);
}

}  // namespace testing_pictures
