/*
 * Opens zip archives and makes assets of their files on demand. Both public ways to open one end
 * in the private Open, which reads the names and adds the package to the AssetStore. Lookups go
 * from a file name in lower case through places_ to an entry, and Load decodes that entry once and
 * keeps the result in it. Read is the one way to the unpacked bytes, for Load and ReadFile alike.
 */
#include "engine/assets/AssetPackage.h"

#include <zip.h>

#include "engine/assets/AssetKind.h"
#include "engine/assets/AssetStore.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

// Owns the zip handle and, for a package in memory, the bytes that it reads from. The destructor's
// body runs before the members go, so the handle is given up while content still exists. It can't
// be copied, or two would discard one handle.
struct AssetPackage::Archive {
  zip_t* zip = nullptr;
  std::string content;  // of a package that lies in no file
  std::string file;     // of any other
  Archive() = default;
  Archive(const Archive&) = delete;
  ~Archive() {
    if (zip) zip_discard(zip);
  }
};

AssetPackage::AssetPackage() : archive_(std::make_unique<Archive>()) {}
// Stands here because unique_ptr needs the complete Archive to delete it.
AssetPackage::~AssetPackage() = default;

AssetPackage* AssetPackage::Open(const std::string& file) {
  int code = 0;
  zip_t* zip = zip_open(file.c_str(), ZIP_RDONLY, &code);
  if (!zip) {
    // zip_open gives a bare number; the text for it comes from an error object made of that
    // number.
    zip_error_t error;
    zip_error_init_with_code(&error, code);
    LogError("the package " + file + " can't be opened: " + zip_error_strerror(&error));
    zip_error_fini(&error);
    return nullptr;
  }
  auto archive = std::make_unique<Archive>();
  archive->zip = zip;
  archive->file = file;
  return Open(file, std::move(archive));
}

AssetPackage* AssetPackage::Open(std::string name, std::string content) {
  auto archive = std::make_unique<Archive>();
  // Moved to its final place before its address is taken: the zip source doesn't copy the bytes,
  // and the Archive stays where it is on the heap while its owner changes.
  archive->content = std::move(content);
  zip_error_t error;
  zip_error_init(&error);
  zip_source_t* source = zip_source_buffer_create(archive->content.data(), archive->content.size(), 0, &error);
  archive->zip = source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr;
  if (!archive->zip) {
    // An opened archive owns its source; after a failure it still belongs to the caller.
    if (source) zip_source_free(source);
    LogError("the package " + name + " can't be opened: " + zip_error_strerror(&error));
  }
  zip_error_fini(&error);
  return archive->zip ? Open(name, std::move(archive)) : nullptr;
}

static std::string_view FileName(std::string_view path) {
  return path.substr(path.rfind('/') + 1);  // the whole path when there is none
}

// The last step of both ways to open. On an early return the unique_ptr closes the archive; the
// store hears of the package only when its names can be searched.
AssetPackage* AssetPackage::Open(const std::string& file, std::unique_ptr<Archive> archive) {
  if (zip_get_num_entries(archive->zip, 0) <= 0) {  // a file cut to nothing looks like this
    LogError("the package " + file + " is empty");
    return nullptr;
  }
  auto* package = new AssetPackage;
  package->name = FileName(file);
  package->archive_ = std::move(archive);
  package->ReadNames();
  AssetStore::Current().Add(*package);
  return package;
}

void AssetPackage::ReadNames() {
  auto count = static_cast<std::uint64_t>(zip_get_num_entries(archive_->zip, 0));
  entries_.reserve(count);
  places_.reserve(count);
  for (std::uint64_t i = 0; i < count; ++i) {
    const char* path = zip_get_name(archive_->zip, i, ZIP_FL_ENC_RAW);
    if (!path || std::string_view(path).ends_with('/')) continue;  // a folder
    // emplace keeps the first of two files with the same name, even from different folders. The
    // size is taken before the entry is added, so it is that entry's place.
    places_.emplace(LowerCase(FileName(path)), entries_.size());
    // The archive's own index is kept, because skipped folders make it differ from the place in
    // entries_. With a folder at 0, the file at 1 gets place 0.
    entries_.push_back({path, i});
  }
}

AssetPackage::Entry* AssetPackage::FindEntry(std::string_view asset) {
  auto found = places_.find(LowerCase(FileName(asset)));
  return found == places_.end() ? nullptr : &entries_[found->second];
}

bool AssetPackage::Has(std::string_view asset) const {
  return places_.contains(LowerCase(FileName(asset)));
}

Asset* AssetPackage::Find(std::string_view asset) {
  Entry* entry = FindEntry(asset);
  return entry ? Load(*entry) : nullptr;
}

std::vector<Asset*> AssetPackage::AssetWithParts(std::string_view asset) {
  Asset* found = Find(asset);
  if (!found) return {};
  std::vector<Asset*> all{found};
  all.insert(all.end(), found->parts.begin(), found->parts.end());
  return all;
}

// Decodes whatever wasn't asked for yet, and leaves out what can't be decoded.
std::vector<Asset*> AssetPackage::AllAssets() {
  std::vector<Asset*> all;
  for (Entry& entry : entries_)
    if (Asset* asset = Load(entry)) all.push_back(asset);
  return all;
}

std::vector<std::string> AssetPackage::Names() const {
  std::vector<std::string> names;
  for (const Entry& entry : entries_) names.emplace_back(FileName(entry.path));
  return names;
}

// Unpacks one entry whole. On false, error says why and content may be partly filled, so callers
// must not use it.
bool AssetPackage::Read(const Entry& entry, std::string& content, std::string& error) {
  constexpr std::uint64_t kMostPacked = 1'100;  // no packed byte can hold more
  zip_stat_t about;
  zip_file_t* file = nullptr;
  if (zip_stat_index(archive_->zip, entry.index, 0, &about) != 0 ||
      !(file = zip_fopen_index(archive_->zip, entry.index, 0))) {
    error = zip_strerror(archive_->zip);
    return false;
  }
  // Checked before memory is taken for the stated size. If 5,000 packed bytes claim to hold
  // 11,000,000, the quotient 10,000 is above 5,000, and the file counts as damaged.
  bool whole = about.size / kMostPacked <= about.comp_size;
  if (whole) {
    content.resize(about.size);
    char beyond;  // its check sum is looked at when the end was read
    whole = zip_fread(file, content.data(), about.size) == static_cast<zip_int64_t>(about.size) &&
            zip_fread(file, &beyond, 1) == 0;
  }
  if (!whole) error = "the file is damaged";
  zip_fclose(file);
  return whole;
}

std::string AssetPackage::ReadFile(std::string_view asset) {
  std::string content, error;
  Entry* entry = FindEntry(asset);
  // A missing file gives empty content without a log entry; a damaged one is logged below and
  // gives empty content, too.
  if (!entry || Read(*entry, content, error)) return content;
  LogError(name + "/" + entry->path + ": " + error);
  return {};
}

// Fonts are large, and a run uses few of their letters.
static bool StaysOnDisk(const AssetFile& file) {
  return LowerCase(file.name).ends_with(".ttf");
}

// Decodes an entry at the first call and gives the kept result at later ones. A damaged entry
// isn't tried or logged again, and gives none.
Asset* AssetPackage::Load(Entry& entry) {
  // A loader may ask its package for other files. If that leads back to an entry still being
  // decoded, the caller gets none instead of an endless recursion.
  if (entry.state == Entry::Loading) LogError(name + "/" + entry.path + " needs itself");
  if (entry.state != Entry::New) return entry.asset;
  entry.state = Entry::Loading;
  AssetFile file{std::string(FileName(entry.path)), entry.path, {}, this, {}};
  std::string error;
  if (StaysOnDisk(file)) file.stored = FindStored(archive_->file, entry.path);
  // A file found on the disk skips unpacking, and its loader gets empty content. The loader is
  // looked up after Read, because the choice may depend on the content.
  if (file.stored || Read(entry, file.content, error)) entry.asset = FindAssetLoader(file)(file, error);
  entry.state = entry.asset ? Entry::Loaded : Entry::Damaged;
  if (entry.asset)
    entry.asset->name = std::string(FileName(entry.path));
  else
    LogError(name + "/" + entry.path + ": " + error);
  return entry.asset;
}

// Left to the store, which lists the open packages and takes over the assets that outlast this
// one. The package itself is removed there.
void AssetPackage::Close(bool withAssets) {
  AssetStore::Current().Close(*this, withAssets);
}
