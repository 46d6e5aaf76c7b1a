/*
 * Checks that a texture made on demand can drop its pixels and have them made again, until a
 * change from outside makes them irreplaceable.
 */
#include <gtest/gtest.h>

#include "engine/render/Texture.h"

TEST(TextureTest, PixelsThatWereLetGoAreMadeAgain) {
  int made = 0;
  Texture texture;
  texture.SetLater(2, 1, [&made] {
    Picture picture(2, 1);
    picture.pixels.assign(8, static_cast<std::uint8_t>(++made));
    return picture;
  });
  EXPECT_EQ(texture.picture().At(0, 0)[0], 1);
  EXPECT_EQ(texture.picture().At(1, 0)[0], 1);
  texture.LetGo();
  EXPECT_EQ(texture.width(), 2);

  // A changed picture can't be made again: it stays.
  texture.SetPart(0, 0, Picture(1, 1));
  texture.LetGo();
  EXPECT_EQ(texture.picture().At(0, 0)[0], 0);
  // The pixels were made twice in all; a third time after the last LetGo would give 3 here.
  EXPECT_EQ(texture.picture().At(1, 0)[0], 2);
}
