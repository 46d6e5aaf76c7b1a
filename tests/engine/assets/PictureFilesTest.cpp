/*
 * Encodes marked pictures as PNG, JPEG and GIF and decodes them again, to check orientation,
 * colours, timing and the answer to damaged files. Pictures hold their lowest row first, and the
 * different corners of Marked reveal a picture that was flipped. The last tests fill a texture
 * from a file and enlarge a picture.
 */
#include <gtest/gtest.h>

#include "engine/assets/PictureFiles.h"
#include "engine/render/Texture.h"
#include "engine/scene/Engine.h"

namespace {

// Red in the lower left corner, green in the upper right one, blue elsewhere.
Picture Marked(int width = 24, int height = 16) {
  Picture picture(width, height);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      std::uint8_t* pixel = picture.At(x, y);
      bool low = x < 8 && y < 8, high = x >= width - 8 && y >= height - 8;
      pixel[low ? 0 : high ? 1 : 2] = 255;
      pixel[3] = 255;
    }
  return picture;
}

void ExpectMarked(const Picture& picture) {
  ASSERT_EQ(picture.width, 24);
  ASSERT_EQ(picture.height, 16);
  // The limits are loose because JPEG doesn't keep colours exactly.
  EXPECT_GT(picture.At(2, 2)[0], 200);
  EXPECT_GT(picture.At(21, 13)[1], 200);
  EXPECT_GT(picture.At(2, 13)[2], 200);
  EXPECT_LT(picture.At(2, 13)[0], 50);
}

TEST(PictureFilesTest, PicturesKeepTheirLowestRowFirst) {
  std::string error;
  for (const std::string& file : {ToPng(Marked()), ToJpeg(Marked(), 95)}) {
    Picture read;
    ASSERT_TRUE(DecodePicture(file, read, error)) << error;
    ExpectMarked(read);
    // Half a file must fail and leave the picture from the successful decoding as it was.
    EXPECT_FALSE(DecodePicture(file.substr(0, file.size() / 2), read, error));
    EXPECT_NE(error, "");
    ExpectMarked(read);  // untouched
  }
  // As the PNG format has it, the first row of the file is the uppermost.
  Picture tall(1, 2), read;
  tall.At(0, 1)[3] = 255;
  ASSERT_TRUE(DecodePicture(ToPng(tall), read, error));
  EXPECT_EQ(read.pixels, tall.pixels);
}

TEST(PictureFilesTest, AnAnimationKeepsItsFramesColoursAndPace) {
  GifWriter writer(6);
  Picture second = Marked();
  // Steps over four bytes a pixel and sets red alone, so the second frame differs from the first.
  for (std::size_t i = 0; i < second.pixels.size(); i += 4) second.pixels[i] = 128;
  writer.Add(Flipped(Marked()));
  writer.Add(Flipped(second));
  std::string file = writer.Finish();
  std::vector<GifFrame> frames = DecodeGif(file);
  ASSERT_EQ(frames.size(), 2u);
  ExpectMarked(frames[0].picture);
  EXPECT_NEAR(frames[1].picture.At(5, 15)[0], 128, 4);
  // GIF counts delays in hundredths of a second: 1/6 becomes 0.17 at best, which is 0.0033 off.
  EXPECT_NEAR(frames[1].delay, 1.0f / 6, 0.005f);
  // An animation that is cut short yields no frames at all, not those that came before the cut.
  EXPECT_TRUE(DecodeGif(file.substr(0, file.size() - 20)).empty());
  EXPECT_TRUE(DecodeGif("GIF89a").empty());
}

TEST(PictureFilesTest, ATextureTakesThePicturesSizeOrGoesBlank) {
  Texture texture(Marked(2, 2));
  EXPECT_TRUE(DecodeInto(texture, ToPng(Marked())));
  ExpectMarked(texture.picture());
  EXPECT_FALSE(DecodeInto(texture, "no picture"));
  EXPECT_EQ(texture.picture().At(2, 2)[0], 0);
}

TEST(PictureFilesTest, ResizingBlends) {
  Picture picture(2, 1);
  picture.At(1, 0)[0] = 200;
  Picture wide = Resized(picture, 4, 2);
  EXPECT_EQ(wide.At(0, 1)[0], 0);
  // The middle of pixel 1 lies at 1.5 * 2 / 4 - 0.5 = 0.25 in the old picture, and a quarter of
  // 200 is 50. The outer pixels fall beyond the old middles and keep the edge values.
  EXPECT_EQ(wide.At(1, 0)[0], 50);
  EXPECT_EQ(wide.At(3, 1)[0], 200);
}

}  // namespace
