/*
 * Turns GIF files in memory into full pictures, and pictures into an endlessly repeating GIF, both
 * through giflib with callbacks in place of files. Decoding plays the frames one after another on
 * a single canvas and keeps a copy of it for each. Encoding takes two steps: Add reduces pixels to
 * coarse colour cells and counts them, and Finish divides the used cells into boxes, makes one
 * colour of each and writes the file. Nothing can be written before Finish, because all frames
 * share one colour table that depends on every pixel.
 */
#include <gif_lib.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>

#include "engine/assets/PictureFiles.h"

// Decoding.

// Draws one frame over what the earlier ones left. Rows of GIF files go from top to bottom.
static void DrawFrame(const GifFileType& gif, const SavedImage& frame, int transparent, Picture& canvas) {
  // A frame's own table goes before the one of the whole file.
  const ColorMapObject* colours = frame.ImageDesc.ColorMap ? frame.ImageDesc.ColorMap : gif.SColorMap;
  if (!colours) return;
  for (int y = 0; y < frame.ImageDesc.Height; ++y)
    for (int x = 0; x < frame.ImageDesc.Width; ++x) {
      int index = frame.RasterBits[static_cast<std::size_t>(y) * static_cast<std::size_t>(frame.ImageDesc.Width) +
                                   static_cast<std::size_t>(x)];
      // The rows are turned over: on a canvas 100 high, the first row of a frame with Top 10 lands
      // at 89.
      int toX = frame.ImageDesc.Left + x, toY = canvas.height - 1 - (frame.ImageDesc.Top + y);
      // A transparent pixel keeps what earlier frames drew. Frames may reach beyond the canvas,
      // but only to the right and below, since the format's offsets are never negative.
      if (index == transparent || index >= colours->ColorCount || toX >= canvas.width || toY < 0) continue;
      const GifColorType& colour = colours->Colors[index];
      std::uint8_t* pixel = canvas.At(toX, toY);
      pixel[0] = colour.Red, pixel[1] = colour.Green, pixel[2] = colour.Blue, pixel[3] = 255;
    }
}

// Makes the frame's rectangle fully transparent, as far as it lies on the canvas.
static void ClearFrame(const GifImageDesc& frame, Picture& canvas) {
  for (int y = frame.Top; y < std::min(frame.Top + frame.Height, canvas.height); ++y)
    for (int x = frame.Left; x < std::min(frame.Left + frame.Width, canvas.width); ++x)
      std::fill_n(canvas.At(x, canvas.height - 1 - y), 4, std::uint8_t{0});
}

static std::vector<GifFrame> FramesOf(GifFileType& gif) {
  auto pixels = static_cast<std::uint64_t>(gif.SWidth) * static_cast<std::uint64_t>(gif.SHeight);
  // Every frame becomes a picture of the full canvas, however small its own rectangle is, so the
  // canvas is multiplied by the number of frames. At 1920 x 1080, 64 frames pass and 65 are
  // refused.
  if (pixels == 0 || pixels * static_cast<std::uint64_t>(gif.ImageCount) > kMostPixels) return {};
  std::vector<GifFrame> frames;
  Picture canvas(gif.SWidth, gif.SHeight);
  for (int i = 0; i < gif.ImageCount; ++i) {
    // These values hold for a frame that has no control block.
    GraphicsControlBlock control{DISPOSAL_UNSPECIFIED, false, 0, NO_TRANSPARENT_COLOR};
    DGifSavedExtensionToGCB(&gif, i, &control);
    // The copy must be taken before drawing, as this mode brings back the canvas from before the
    // frame. Other modes don't need it and are spared the cost.
    Picture before = control.DisposalMode == DISPOSE_PREVIOUS ? canvas : Picture();
    DrawFrame(gif, gif.SavedImages[i], control.TransparentColor, canvas);
    // A delay of none is shown as a tenth of a second everywhere.
    frames.push_back({canvas, control.DelayTime > 0 ? static_cast<float>(control.DelayTime) / 100 : 0.1f});
    // Disposal comes after the frame is stored: it changes only what the next frame is drawn on.
    if (control.DisposalMode == DISPOSE_BACKGROUND) ClearFrame(gif.SavedImages[i].ImageDesc, canvas);
    if (control.DisposalMode == DISPOSE_PREVIOUS) canvas = std::move(before);
  }
  return frames;
}

std::vector<GifFrame> DecodeGif(std::string_view file) {
  // UserData points to the local view, which gets shorter by what giflib takes. At the end the
  // count falls below what was asked for, which tells giflib that the data is over.
  auto read = [](GifFileType* gif, GifByteType* to, int count) {
    auto& rest = *static_cast<std::string_view*>(gif->UserData);
    std::size_t size = std::min(rest.size(), static_cast<std::size_t>(count));
    std::memcpy(to, rest.data(), size);
    rest.remove_prefix(size);
    return static_cast<int>(size);
  };
  int error = 0;
  GifFileType* gif = DGifOpen(&file, read, &error);
  if (!gif) return {};
  std::vector<GifFrame> frames;
  // A file that can't be read to its end gives no frames at all. The handle is closed either way.
  if (DGifSlurp(gif) == GIF_OK) frames = FramesOf(*gif);
  DGifCloseFile(gif, &error);
  return frames;
}

// Encoding. Colours are counted in cells of 5 bits a channel; the cells are divided into 256 boxes, each of which
// becomes one colour of the table.

namespace {

constexpr std::size_t kCells = 1 << 15;

// One coarse colour. Red lies in the lowest 5 bits of place, then green, then blue: (255, 128, 0)
// becomes 31 + (16 << 5) = 543, and channel(1) gets the 16 back. sum adds up the full 8-bit
// values, so the later average is finer than the cell.
struct Cell {
  std::uint16_t place;
  std::uint64_t count, sum[3];
  int channel(int c) const { return place >> 5 * c & 31; }
};

// A range of the used cells, without the one at "to". Length 0 means a single cell, since no two
// cells share a place.
struct Box {
  std::size_t from, to;
  int length = 0, channel = 0;  // its longest side
};

}  // namespace

struct GifWriter::Frames {
  // The size is that of the first frame; delay is in hundredths of a second.
  int width = 0, height = 0, delay = 0;
  std::vector<std::vector<std::uint16_t>> cells;  // of each frame's pixels
  std::vector<Cell> counted = std::vector<Cell>(kCells);
};

GifWriter::GifWriter(float framesPerSecond) : frames_(std::make_unique<Frames>()) {
  // GIF counts delays in whole hundredths, so rates are rounded: 30 frames a second give 3.33,
  // which becomes 3. The rate must be above 0.
  frames_->delay = static_cast<int>(std::lround(100 / framesPerSecond));
}
GifWriter::~GifWriter() = default;

void GifWriter::Add(const Picture& frame) {
  if (frame.empty()) return;
  Frames& all = *frames_;
  if (all.cells.empty()) all.width = frame.width, all.height = frame.height;
  // A frame of another size is scaled to the first one's and sent through Add again, so all lists
  // of cells have equal length. WriteFrames relies on that.
  if (frame.width != all.width || frame.height != all.height) return Add(Resized(frame, all.width, all.height));
  std::vector<std::uint16_t>& cells = all.cells.emplace_back();
  cells.reserve(frame.pixels.size() / 4);
  for (std::size_t i = 0; i < frame.pixels.size(); i += 4) {
    const std::uint8_t* pixel = &frame.pixels[i];
    // Alpha is left out: a transparent pixel counts with whatever colour it holds.
    auto place = static_cast<std::uint16_t>(pixel[0] >> 3 | pixel[1] >> 3 << 5 | pixel[2] >> 3 << 10);
    Cell& cell = all.counted[place];
    ++cell.count;
    for (int c = 0; c < 3; ++c) cell.sum[c] += pixel[c];
    cells.push_back(place);
  }
}

static Box Measured(const std::vector<Cell>& cells, std::size_t from, std::size_t to) {
  Box box{from, to};
  for (int c = 0; c < 3; ++c) {
    int low = 31, high = 0;
    for (std::size_t i = from; i < to; ++i) {
      low = std::min(low, cells[i].channel(c));
      high = std::max(high, cells[i].channel(c));
    }
    // On a tie the earlier channel stays. A single cell leaves the length at 0.
    if (high - low > box.length) box.length = high - low, box.channel = c;
  }
  return box;
}

// Halves the box with the longest side, again and again.
static std::vector<Box> Boxes(std::vector<Cell>& cells) {
  std::vector<Box> boxes{Measured(cells, 0, cells.size())};
  // Ends early when no box can be divided further. With at most 256 cells in use, each of them
  // thus gets a table entry of its own.
  while (boxes.size() < 256) {
    auto longest =
        std::max_element(boxes.begin(), boxes.end(), [](const Box& a, const Box& b) { return a.length < b.length; });
    // These are copies, because *longest is overwritten below while begin and end are still
    // needed.
    auto [begin, end, length, channel] = *longest;
    if (length <= 0) break;
    auto from = cells.begin() + static_cast<std::ptrdiff_t>(begin),
         to = cells.begin() + static_cast<std::ptrdiff_t>(end);
    std::sort(from, to, [c = channel](const Cell& a, const Cell& b) { return a.channel(c) < b.channel(c); });
    std::uint64_t total = 0, half = 0;
    std::for_each(from, to, [&](const Cell& cell) { total += cell.count; });
    // Looks for the cell at which half of the pixels are reached, so that common colours get finer
    // boxes. Counts of 5, 1, 1, 1 have the half 4: the first cell already exceeds it, and the cut
    // falls right behind it. The loop stops two before the end, which leaves at least one cell on
    // each side.
    auto middle = from;
    while (middle + 2 < to && half + middle->count <= total / 2) half += middle++->count;
    std::size_t cut = static_cast<std::size_t>(middle - cells.begin()) + 1;
    *longest = Measured(cells, begin, cut);
    // This may move the vector's memory, so longest must not be used after it.
    boxes.push_back(Measured(cells, cut, end));
  }
  return boxes;
}

static bool WriteFrames(GifFileType& gif, const std::vector<std::vector<std::uint16_t>>& frames, int width, int height,
                        int delay, ColorMapObject& colours, const std::vector<std::uint8_t>& indexes) {
  // The extensions below, for repeating and for delays, belong to the newer GIF89a.
  EGifSetGifVersion(&gif, true);
  if (EGifPutScreenDesc(&gif, width, height, 8, 0, &colours) != GIF_OK) return false;
  // The block's number 1, then the number of repeats in two bytes, where 0 means endless.
  const std::uint8_t endless[] = {1, 0, 0};
  if (EGifPutExtensionLeader(&gif, APPLICATION_EXT_FUNC_CODE) != GIF_OK ||
      EGifPutExtensionBlock(&gif, 11, "NETSCAPE2.0") != GIF_OK || EGifPutExtensionBlock(&gif, 3, endless) != GIF_OK ||
      EGifPutExtensionTrailer(&gif) != GIF_OK)
    return false;
  std::vector<GifPixelType> row(static_cast<std::size_t>(width));
  for (const auto& frame : frames) {
    // Each frame covers the whole picture, so nothing has to be cleared between them.
    GraphicsControlBlock control{DISPOSE_DO_NOT, false, delay, NO_TRANSPARENT_COLOR};
    GifByteType block[4];
    auto size = static_cast<int>(EGifGCBToExtension(&control, block));
    if (EGifPutExtension(&gif, GRAPHICS_EXT_FUNC_CODE, size, block) != GIF_OK ||
        EGifPutImageDesc(&gif, 0, 0, width, height, false, nullptr) != GIF_OK)
      return false;
    // A frame holds width times height cells, so steps of one row meet the end exactly.
    for (auto at = frame.begin(); at != frame.end(); at += width) {
      std::transform(at, at + width, row.begin(), [&](std::uint16_t cell) { return indexes[cell]; });
      if (EGifPutLine(&gif, row.data(), width) != GIF_OK) return false;
    }
  }
  return true;
}

std::string GifWriter::Finish() {
  Frames& all = *frames_;
  if (all.cells.empty()) return {};
  std::vector<Cell> used;
  for (std::size_t place = 0; place < kCells; ++place) {
    // Add finds cells by their index and leaves place unset; from here on they are sorted, so each
    // must know its own.
    all.counted[place].place = static_cast<std::uint16_t>(place);
    // Leaving out empty cells also keeps the division below from meeting a count of 0.
    if (all.counted[place].count) used.push_back(all.counted[place]);
  }
  std::array<GifColorType, 256> table{};
  // Leads from a cell's place to its entry in the table.
  std::vector<std::uint8_t> indexes(kCells);
  std::vector<Box> boxes = Boxes(used);
  for (std::size_t i = 0; i < boxes.size(); ++i) {
    std::uint64_t count = 0, sum[3] = {};
    for (std::size_t at = boxes[i].from; at < boxes[i].to; ++at) {
      indexes[used[at].place] = static_cast<std::uint8_t>(i);
      count += used[at].count;
      for (int c = 0; c < 3; ++c) sum[c] += used[at].sum[c];
    }
    // The average, rounded: a sum of 5 over 2 pixels gives (5 + 1) / 2 = 3.
    auto share = [&](int c) { return static_cast<GifByteType>((sum[c] + count / 2) / count); };
    table[i] = {share(0), share(1), share(2)};
  }
  std::string file;
  auto write = [](GifFileType* gif, const GifByteType* bytes, int count) {
    static_cast<std::string*>(gif->UserData)
        ->append(reinterpret_cast<const char*>(bytes), static_cast<std::size_t>(count));
    return count;
  };
  int error = 0;
  GifFileType* gif = EGifOpen(&file, write, &error);
  if (!gif) return {};
  // giflib takes only table sizes that are powers of two, so all 256 entries are given; those
  // without a box stay black.
  ColorMapObject* colours = GifMakeMapObject(256, table.data());
  bool written = WriteFrames(*gif, all.cells, all.width, all.height, all.delay, *colours, indexes);
  GifFreeMapObject(colours);
  // The closing call stands first so that it runs even when writing failed.
  written = EGifCloseFile(gif, &error) == GIF_OK && written;
  // A second Finish gives an empty string.
  all.cells.clear();
  return written ? file : std::string();
}
