/*
 * Turns PNG, JPEG and GIF bytes into pictures of four bytes a pixel with the lowest row first,
 * turns pictures back into PNG or JPEG, and loads textures with their sprites. LoadTexture is
 * where assets come in: a PNG only has its size read and is decoded later by a closure given to
 * the texture, while other files are decoded at once through DecodePicture. AddSprites follows, as
 * it needs the texture's size.
 */
#include "engine/assets/PictureFiles.h"

#include <png.h>
// Needs what png.h brings.
#include <jpeglib.h>
// Needs jpeglib.h.
#include <jerror.h>

#include <csetjmp>

#include "engine/assets/AssetKind.h"
#include "engine/assets/AssetPackage.h"
#include "engine/assets/Sprite.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

// The sides come in as 64 bits so that their product can't overflow: 65536 times 65536 would be 0
// in 32 bits. Callers check before they allocate a picture of that size.
static bool SizeFits(std::uint64_t width, std::uint64_t height, std::string& error) {
  if (width > 0 && height > 0 && width * height <= kMostPixels) return true;
  error = "the picture's size is impossible";
  return false;
}

static bool IsPng(std::string_view file) {
  return file.starts_with("\x89PNG");
}

static bool DecodePng(std::string_view file, Picture& picture, std::string& error) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  bool read = png_image_begin_read_from_memory(&image, file.data(), file.size());
  if (read && !SizeFits(image.width, image.height, error)) {
    png_image_free(&image);
    return false;
  }
  if (read) {
    // Set after the header is read, which fills in the file's own format; libpng then converts to
    // this one.
    image.format = PNG_FORMAT_RGBA;
    picture = Picture(static_cast<int>(image.width), static_cast<int>(image.height));
    // A negative step between rows gives the lowest one first.
    read = png_image_finish_read(&image, nullptr, picture.pixels.data(), -picture.width * 4, nullptr);
  }
  if (!read) error = image.message;
  png_image_free(&image);
  return read;
}

static bool ReadPngSize(std::string_view file, int& width, int& height, std::string& error) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  const bool read = png_image_begin_read_from_memory(&image, file.data(), file.size());
  if (!read) error = image.message;
  width = static_cast<int>(image.width);
  height = static_cast<int>(image.height);
  png_image_free(&image);
  return read && SizeFits(image.width, image.height, error);
}

std::string ToPng(const Picture& picture) {
  if (picture.empty()) return {};
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(picture.width);
  image.height = static_cast<png_uint_32>(picture.height);
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  // An upper bound, so one write is enough; size then holds the true length.
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::string file(size, 0);
  bool written =
      png_image_write_to_memory(&image, file.data(), &size, 0, picture.pixels.data(), -picture.width * 4, nullptr);
  file.resize(written ? size : 0);
  return file;
}

namespace {

// The JPEG library reports through this, and errors jump out of it.
struct JpegReport {
  // Must stay the first member: the callbacks get only its address and cast it to the whole
  // report.
  jpeg_error_mgr manager{};
  std::jmp_buf out;
  bool brokeOff = false;
  char message[JMSG_LENGTH_MAX] = {};

  JpegReport() {
    jpeg_std_error(&manager);
    manager.error_exit = [](j_common_ptr common) {
      auto* report = reinterpret_cast<JpegReport*>(common->err);
      common->err->format_message(common, report->message);
      std::longjmp(report->out, 1);
    };
    // A file that ends too soon is only a warning to the library, which fills up the rest and goes
    // on, so it is noted here. Other messages are dropped instead of printed.
    manager.emit_message = [](j_common_ptr common, int) {
      if (common->err->msg_code == JWRN_JPEG_EOF) reinterpret_cast<JpegReport*>(common->err)->brokeOff = true;
    };
  }
};

}  // namespace

static bool DecodeJpeg(std::string_view file, Picture& picture, std::string& error) {
  JpegReport report;
  jpeg_decompress_struct jpeg{};
  jpeg.err = &report.manager;
  // Returns a second time, with 1, when error_exit jumps. It has to come before the first library
  // call that can fail. A jump runs no destructors, so nothing that needs one may be created below
  // and still be alive during a library call.
  if (setjmp(report.out)) {
    jpeg_destroy_decompress(&jpeg);
    error = report.message;
    return false;
  }
  jpeg_create_decompress(&jpeg);
  jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(file.data()), file.size());
  jpeg_read_header(&jpeg, TRUE);
  if (!SizeFits(jpeg.image_width, jpeg.image_height, error)) {
    jpeg_destroy_decompress(&jpeg);
    return false;
  }
  jpeg.out_color_space = JCS_EXT_RGBA;
  jpeg_start_decompress(&jpeg);
  picture = Picture(static_cast<int>(jpeg.output_width), static_cast<int>(jpeg.output_height));
  while (jpeg.output_scanline < jpeg.output_height) {
    // Rows come from the top: in a picture 100 high, scanline 0 goes to row 99.
    JSAMPROW row = picture.At(0, picture.height - 1 - static_cast<int>(jpeg.output_scanline));
    jpeg_read_scanlines(&jpeg, &row, 1);
  }
  jpeg_finish_decompress(&jpeg);
  jpeg_destroy_decompress(&jpeg);
  if (report.brokeOff) error = "the file breaks off";
  return !report.brokeOff;
}

std::string ToJpeg(const Picture& picture, int quality) {
  if (picture.empty()) return {};
  JpegReport report;
  jpeg_compress_struct jpeg{};
  jpeg.err = &report.manager;
  // jpeg_mem_dest allocates the buffer, because none is given, and leaves freeing it to the
  // caller.
  unsigned char* memory = nullptr;
  unsigned long size = 0;
  if (!setjmp(report.out)) {
    jpeg_create_compress(&jpeg);
    jpeg_mem_dest(&jpeg, &memory, &size);
    jpeg.image_width = static_cast<JDIMENSION>(picture.width);
    jpeg.image_height = static_cast<JDIMENSION>(picture.height);
    jpeg.input_components = 4;
    jpeg.in_color_space = JCS_EXT_RGBA;
    // Needs the input colour space, so that is set before.
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, quality, TRUE);
    jpeg_start_compress(&jpeg, TRUE);
    while (jpeg.next_scanline < jpeg.image_height) {
      auto* row = const_cast<JSAMPROW>(picture.At(0, picture.height - 1 - static_cast<int>(jpeg.next_scanline)));
      jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
  } else {
    size = 0;
  }
  jpeg_destroy_compress(&jpeg);
  std::string file(reinterpret_cast<char*>(memory), size);
  std::free(memory);
  return file;
}

// Goes by the first bytes, not by a name. Decodes into a picture of its own, so that the caller's
// stays as it was on failure. Of an animation only the first frame is taken.
bool DecodePicture(std::string_view file, Picture& picture, std::string& error) {
  Picture read;
  bool fine = false;
  if (IsPng(file)) {
    fine = DecodePng(file, read, error);
  } else if (file.starts_with("\xFF\xD8")) {
    fine = DecodeJpeg(file, read, error);
  } else if (file.starts_with("GIF8")) {
    std::vector<GifFrame> frames = DecodeGif(file);
    fine = !frames.empty();
    if (fine)
      read = std::move(frames.front().picture);
    else
      error = "the animation can't be read";
  } else {
    error = "this is no picture";
  }
  if (fine) picture = std::move(read);
  return fine;
}

bool DecodeInto(Texture& texture, std::string_view file) {
  Picture picture;
  std::string error;
  bool fine = DecodePicture(file, picture, error);
  texture.Set(fine ? std::move(picture) : Picture(texture.width(), texture.height()));
  return fine;
}

// Blends four neighbouring source pixels for each new one. The places are worked out once for
// columns and once for rows, as they are the same on every line.
Picture Resized(const Picture& picture, int width, int height) {
  if (picture.empty() || width <= 0 || height <= 0) return {};
  if (width == picture.width && height == picture.height) return picture;
  Picture sized(width, height);
  // The place in the source, the next one, and the share of the latter.
  struct Step {
    int from, to;
    float share;
  };
  auto steps = [](int many, int source) {
    std::vector<Step> all;
    for (int i = 0; i < many; ++i) {
      // Measured between pixel centres. From 4 to 2, i = 0 gives 0.5: half of pixel 0, half of
      // pixel 1. From 2 to 4 it gives -0.25, which is clamped to pixel 0 with share 0, so that
      // nothing before the border is read.
      float middle = (static_cast<float>(i) + 0.5f) * static_cast<float>(source) / static_cast<float>(many) - 0.5f;
      int from = std::clamp(static_cast<int>(std::floor(middle)), 0, source - 1);
      all.push_back({from, std::min(from + 1, source - 1), Clamp01(middle - static_cast<float>(from))});
    }
    return all;
  };
  std::vector<Step> columns = steps(width, picture.width), rows = steps(height, picture.height);
  for (int y = 0; y < height; ++y) {
    const Step& row = rows[y];
    for (int x = 0; x < width; ++x) {
      const Step& column = columns[x];
      const std::uint8_t *a = picture.At(column.from, row.from), *b = picture.At(column.to, row.from);
      const std::uint8_t *c = picture.At(column.from, row.to), *d = picture.At(column.to, row.to);
      // The 0.5 makes the cast round to the nearest value instead of down.
      for (int i = 0; i < 4; ++i)
        sized.At(x, y)[i] = static_cast<std::uint8_t>(
            Lerp(Lerp(a[i], b[i], column.share), Lerp(c[i], d[i], column.share), row.share) + 0.5f);
    }
  }
  return sized;
}

Picture Flipped(const Picture& picture) {
  Picture flipped(picture.width, picture.height);
  for (int row = 0; row < picture.height; ++row)
    std::copy_n(picture.At(0, row), static_cast<std::size_t>(picture.width) * 4,
                flipped.At(0, picture.height - 1 - row));
  return flipped;
}

static void AddSprite(Texture& texture, std::string_view name, Rect area) {
  auto* sprite = new Sprite;
  sprite->name = name;
  sprite->texture = &texture;
  sprite->area = area;
  texture.parts.push_back(sprite);
}

static bool AddSprites(Texture& texture, AssetFile& file, std::string& error) {
  Rect whole{0, 0, static_cast<float>(texture.width()), static_cast<float>(texture.height())};
  std::string list = file.name + ".sprites";
  if (!file.package || !file.package->Has(list)) {
    // Without a list the whole picture is one sprite: "Button.png" gives "Button".
    AddSprite(texture, file.name.substr(0, file.name.rfind('.')), whole);
    return true;
  }
  JsonText text;
  if (!text.Parse(file.package->ReadFile(list), error)) return false;
  for (std::size_t i = 0; i < text.root().size(); ++i) {
    Json numbers = text.root()[i];
    auto number = [&](std::size_t place) { return static_cast<float>(numbers[place].AsReal(-1)); };
    Rect area{number(0), number(1), number(2), number(3)};
    // In a picture 64 wide, x = 48 with width 32 ends at 80 and is refused. A number that came out
    // as -1 fails here too, at any of the four places.
    bool inside = area.x >= 0 && area.y >= 0 && area.width > 0 && area.height > 0 &&
                  area.x + area.width <= whole.width && area.y + area.height <= whole.height;
    if (!inside) {
      error = "the sprite " + std::string(text.root().NameAt(i)) + " lies outside the picture";
      return false;
    }
    AddSprite(texture, text.root().NameAt(i), area);
  }
  return true;
}

static bool DecodeLater(Texture& texture, AssetFile& file, std::string& error) {
  // Decoding comes too late to refuse the file, so a missing end is looked for now. Nothing may
  // follow the closing chunk either.
  if (!file.content.ends_with("IEND\xAE\x42\x60\x82")) {
    error = "the file breaks off";
    return false;
  }
  int width = 0, height = 0;
  if (!ReadPngSize(file.content, width, height, error)) return false;
  // The bytes move into the closure, so file.content is spent after this; the name is copied,
  // since AddSprites still reads it.
  texture.SetLater(width, height, [content = std::move(file.content), name = file.name, width, height] {
    Picture picture;
    std::string damage;
    if (DecodePng(content, picture, damage)) return picture;
    LogError(name + ": " + damage);
    // Keeps the promised size, so that the sprites' areas still fit.
    return Picture(width, height);
  });
  return true;
}

static bool DecodeNow(Texture& texture, const AssetFile& file, std::string& error) {
  Picture picture;
  if (!DecodePicture(file.content, picture, error)) return false;
  texture.Set(std::move(picture));
  return true;
}

static bool LoadTexture(Texture& texture, AssetFile& file, std::string& error) {
  if (!(IsPng(file.content) ? DecodeLater(texture, file, error) : DecodeNow(texture, file, error))) return false;
  if (AddSprites(texture, file, error)) return true;
  for (Asset* sprite : texture.parts) delete sprite;
  return false;
}
// The ending only picks this loader; the content picks the decoder, so a PNG named .jpg loads as
// well.
REGISTER_ASSET_KIND(Texture, LoadTexture, ".png", ".jpg", ".jpeg", ".gif")
