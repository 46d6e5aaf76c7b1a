/*
 * Packs folders into zip archives built in memory and redoes only what changed. PackContent calls
 * MakePackage for the folders that hold something; it reads the notes of the last run, lets
 * FolderPacker walk the folder, and writes the new archive and notes. FolderPacker first tries to
 * keep an old piece, else makes it by a converter or a plain copy, all through one PackageWriter.
 * Finish then builds the archive, taking kept files from the earlier one. Equal input has to give
 * equal bytes, so order, times and compression are fixed.
 */
#include "engine/assets/Packer.h"

#include <zip.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <memory>
#include <set>
#include <vector>

#include "engine/assets/DataFiles.h"
#include "engine/assets/PackSources.h"
#include "engine/base/Text.h"

namespace fs = std::filesystem;

// Built on first use, because AddConverter runs while the statics of other files are set up, in an
// order nobody can rely on.
static std::map<std::string, PackConverter>& Converters() {
  static std::map<std::string, PackConverter> converters;
  return converters;
}

bool AddConverter(PackConverter convert, std::initializer_list<const char*> endings) {
  for (const char* ending : endings) Converters().emplace(ending, convert);
  return true;
}

std::string PackSource::PathAs(std::string_view ending) const {
  return fs::path(path).replace_extension(ending).generic_string();
}

// Two names that differ only in case or folder clash: after "UI/Icon.png", "Menu/icon.PNG" is
// refused, as both become "icon.png".
bool PackageWriter::Put(const std::string& path, std::optional<std::string> content) {
  std::string name = LowerCase(path.substr(path.rfind('/') + 1));
  if (!folders_.emplace(name, path).second || !files_.emplace(path, std::move(content)).second) return false;
  paths_.push_back(path);
  return true;
}

// What is packed already would only cost time.
static bool WorthPacking(const std::string& path) {
  static const char* const kPacked[] = {".png", ".jpg", ".jpeg", ".gif", ".ogg", ".mp4", ".ttf"};
  return std::none_of(std::begin(kPacked), std::end(kPacked),
                      [&](const char* ending) { return LowerCase(path).ends_with(ending); });
}

std::string PackageWriter::Finish(std::string& error, const std::string& earlier) const {
  constexpr std::time_t kSomeDay = 946'728'000;  // of no meaning, but always the same
  constexpr int kQuickly = 1;                    // a tenth larger than at the usual level, in a quarter of the time
  zip_error_t failure;
  zip_error_init(&failure);
  zip_source_t* archive = zip_source_buffer_create(nullptr, 0, 0, &failure);
  zip_t* zip = archive ? zip_open_from_source(archive, ZIP_CREATE | ZIP_TRUNCATE, &failure) : nullptr;
  if (!zip) {
    error = zip_error_strerror(&failure);
    if (archive) zip_source_free(archive);
    return {};
  }
  // Closing or discarding zip gives up its hold on the source; this second hold keeps the finished
  // bytes readable afterwards.
  zip_source_keep(archive);
  // Has to stay open until zip_close, which is when the data of the kept files is really read.
  const std::unique_ptr<zip_t, void (*)(zip_t*)> kept(
      earlier.empty() ? nullptr : zip_open(earlier.c_str(), ZIP_RDONLY, nullptr),
      [](zip_t* opened) { zip_discard(opened); });
  for (const auto& [path, content] : files_) {
    // A kept file is copied as it is packed already.
    const zip_int64_t there = content || !kept ? -1 : zip_name_locate(kept.get(), path.c_str(), 0);
    // The buffer isn't copied: files_ keeps owning the bytes, which must stay put until zip_close.
    zip_source_t* source =
        content      ? zip_source_buffer(zip, content->data(), content->size(), 0)
        : there >= 0 ? zip_source_zip(zip, kept.get(), static_cast<zip_uint64_t>(there), ZIP_FL_COMPRESSED, 0, -1)
                     : nullptr;
    zip_int64_t place = zip_file_add(zip, path.c_str(), source, ZIP_FL_ENC_UTF_8);
    // A kept file that the earlier archive lacks has no source and ends here too; the count of
    // entries below then falls short and fails the whole.
    if (place < 0) {
      zip_source_free(source);
      continue;
    }
    auto index = static_cast<zip_uint64_t>(place);
    zip_file_set_mtime(zip, index, kSomeDay, 0);
    zip_set_file_compression(zip, index, WorthPacking(path) ? ZIP_CM_DEFLATE : ZIP_CM_STORE, kQuickly);
  }
  std::string packed;
  bool whole = zip_get_num_entries(zip, 0) == static_cast<zip_int64_t>(files_.size()) && zip_close(zip) == 0;
  if (!whole) {
    error = zip_strerror(zip);
    zip_discard(zip);
  } else if (zip_source_open(archive) == 0) {
    zip_source_seek(archive, 0, SEEK_END);
    packed.resize(static_cast<std::size_t>(std::max<zip_int64_t>(zip_source_tell(archive), 0)));
    zip_source_seek(archive, 0, SEEK_SET);
    if (zip_source_read(archive, packed.data(), packed.size()) != static_cast<zip_int64_t>(packed.size()))
      packed.clear();
    zip_source_close(archive);
  }
  zip_source_free(archive);
  if (packed.empty() && error.empty()) error = "the archive can't be made";
  return packed;
}

static PackConverter ConverterOf(const std::string& file) {
  // Tried in the order of the map: where two endings fit, the one that sorts first wins, not the
  // longer one.
  for (auto& [ending, convert] : Converters())
    if (file.ends_with(ending)) return convert;
  return nullptr;
}

namespace {

// What became of a file or folder of content/.
struct Piece {
  std::vector<std::string> made;  // in the package
  PackSources::Sums seen;         // that it follows from
};

// What a package was made of. Lies beside it as lines of text.
struct PackageNotes {
  std::string maker, package;           // sums
  std::map<std::string, Piece> pieces;  // by their place in content/

  static PackageNotes Read(const std::string& file) {
    PackageNotes notes;
    Piece* piece = nullptr;
    std::ifstream lines(file);
    std::getline(lines, notes.maker);
    std::getline(lines, notes.package);
    for (std::string line; std::getline(lines, line);) {
      // Only the first space divides, so paths may hold spaces: "1f file /a b" sets seen["file /a
      // b"] to "1f".
      const std::size_t space = line.find(' ');
      const std::string first = line.substr(0, space), rest = line.substr(space + 1);
      if (first == "piece")
        piece = &notes.pieces[rest];
      else if (piece && first == "made")
        piece->made.push_back(rest);
      else if (piece)
        piece->seen[rest] = first;
    }
    return notes;
  }

  std::string Text() const {
    std::string text = maker + "\n" + package + "\n";
    for (const auto& [file, piece] : pieces) {
      text += "piece " + file + "\n";
      for (const std::string& path : piece.made) text += "made " + path + "\n";
      for (const auto& [source, sum] : piece.seen) text += sum + " " + source + "\n";
    }
    return text;
  }
};

class FolderPacker {
 public:
  explicit FolderPacker(std::map<std::string, Piece> before = {}) : before_(std::move(before)) {}

  // Goes on behind a failure, so that one run tells of all.
  bool AddFolder(const fs::path& folder, const std::string& path, std::string& error) {
    bool allFine = true;
    for (const std::string& name : ListSources(folder.string())) {
      if (name.starts_with('.')) continue;
      const fs::path file = folder / name;
      // Asked before the directory test, since a converter may take a whole folder as one piece.
      const PackConverter convert = ConverterOf(file.generic_string());
      std::string reason;
      const bool fine = !convert && fs::is_directory(file)
                            ? AddFolder(file, path + name + "/", reason)
                            : KeepPiece(file.string()) || MakePiece({file.string(), path + name}, convert, reason);
      if (fine) continue;
      // PackageWriter refuses a taken name without a word, so the reason is given here.
      if (reason.empty()) reason = file.string() + ": its package has a file of that name already";
      error += (error.empty() ? "" : "\n") + reason;
      allFine = false;
    }
    return allFine;
  }

  // With 5 pieces before and 4 kept, one went or changed; with 5 kept and 6 in pieces, one is new.
  // Zero kept doesn't count, else a folder without notes that yields no pieces would pass as done.
  bool KeptAll() const { return kept_ > 0 && kept_ == before_.size() && kept_ == pieces.size(); }

  PackageWriter package;
  std::map<std::string, Piece> pieces;

 private:
  bool KeepPiece(const std::string& file) {
    const auto piece = before_.find(file);
    if (piece == before_.end() || !PackSources::AreUnchanged(piece->second.seen)) return false;
    // One of these names may belong to a new file by now: then the piece is made anew, which tells so.
    if (!std::all_of(piece->second.made.begin(), piece->second.made.end(),
                     [&](auto& path) { return package.Keep(path); }))
      return false;
    pieces.insert(*piece);
    ++kept_;
    return true;
  }

  bool MakePiece(const PackSource& source, PackConverter convert, std::string& error) {
    // The paths added from here on are this piece's own: with 3 before and 5 after, it made the
    // last two.
    const std::size_t others = package.paths().size();
    bool fine = false;
    Piece& piece = pieces[source.file];
    // Even a plain file is read inside SeenBy, or its sum would be missing and its changes go
    // unseen.
    piece.seen = PackSources::SeenBy([&] {
      std::string content;
      if (convert)
        fine = convert(source, package, error);
      else if (ReadSource(source.file, content))
        fine = package.Add(source.path, std::move(content));
      else
        error = source.file + " can't be read";
    });
    piece.made.assign(package.paths().begin() + static_cast<std::ptrdiff_t>(others), package.paths().end());
    return fine;
  }

  std::map<std::string, Piece> before_;
  std::size_t kept_ = 0;
};

std::string SumOfFile(const fs::path& file) {
  std::string content;
  // Not read through ReadSource, as the package is a result and no source. A file that can't be
  // read gives an empty sum.
  return ReadFileAt(file.string(), content) ? PackSources::SumOf(content) : "";
}

bool MakePackage(const fs::path& folder, const fs::path& target, const fs::path& notesFile, const std::string& maker,
                 std::string& error) {
  const std::string present = SumOfFile(target);
  PackageNotes before = PackageNotes::Read(notesFile.string());
  // Old pieces count only if the same maker made them and the package still has the noted bytes,
  // since Finish copies kept files out of it. Maker must be a single line, as the notes are read
  // by line.
  if (maker.empty() || before.maker != maker || before.package != present) before = {};
  FolderPacker packer(std::move(before.pieces));
  if (!packer.AddFolder(folder, "", error)) return false;
  if (packer.KeptAll()) return true;
  const std::string packed = packer.package.Finish(error, target.string());
  if (packed.empty()) return false;
  PackageNotes notes{maker, PackSources::SumOf(packed), std::move(packer.pieces)};
  if (notes.package != present && !WriteFileAt(target.string(), packed)) error = target.string() + " can't be written";
  // Notes go last: if writing stops in between, their old sum no longer fits the package and the
  // next run makes all anew.
  if (error.empty() && !WriteFileAt(notesFile.string(), notes.Text())) error = notesFile.string() + " can't be written";
  return error.empty();
}

}  // namespace

std::string PackFolder(const std::string& folder, std::string& error) {
  FolderPacker packer;
  return packer.AddFolder(folder, "", error) ? packer.package.Finish(error) : std::string();
}

bool PackContent(const std::string& content, const std::string& packages, const std::string& maker,
                 std::string& error) {
  const fs::path notes = fs::path(packages) / ".made";
  std::set<std::string> names;
  std::vector<std::string> gone;
  fs::create_directories(notes);
  PackSources::Forget();
  for (const std::string& folder : ListSources(content)) {
    const fs::path from = fs::path(content) / folder;
    // A folder skipped here isn't in names, so its earlier package is removed below.
    if (!fs::is_directory(from) || ListSources(from.string()).empty()) continue;
    const std::string name = LowerCase(folder);
    names.insert(name);
    if (MakePackage(from, fs::path(packages) / name, notes / name, maker, error)) continue;
    error = name + ": " + error;
    return false;
  }
  // Collected first, as removing entries during the walk may upset it. Only what has notes is
  // removed, so other files among the packages stay.
  for (const auto& noted : fs::directory_iterator(notes))
    if (const std::string name = noted.path().filename().string(); !names.contains(name)) gone.push_back(name);
  for (const std::string& name : gone) fs::remove(fs::path(packages) / name), fs::remove(notes / name);
  return true;
}
