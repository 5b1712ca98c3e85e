#include "data/ConfigHandle.h"

#include <filesystem>
#include <mutex>

#include "core/logging/ExceptionType.h"
#include "core/storage/AppFiles.h"
#include "core/tasks/OnWorker.h"
#include "data/ChecksumCalculator.h"
#include "data/ProtoInput.h"

namespace kestrun {

namespace {

std::span<const std::uint8_t> AsBytes(const std::string& text) {
  return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}

// A downloaded database is stored behind this byte and its checksum, because after a power cut the end of the file can
// be missing, and the rest may still decode. Without this byte, the file is from an earlier version and has no
// checksum.
constexpr std::uint8_t kHasChecksum = 0;  // no database begins with it
constexpr std::size_t kChecksumSize = 32;

Bytes WithChecksum(std::span<const std::uint8_t> database, const std::string& checksum) {
  if (database.empty()) return {};  // an empty file counts as missing
  Bytes file{kHasChecksum};
  file.insert(file.end(), checksum.begin(), checksum.end());
  file.insert(file.end(), database.begin(), database.end());
  return file;
}

// Removes the checksum from the bytes of a file. Returns an empty text if there is none.
std::string TakeChecksum(Bytes& file) {
  if (file.size() <= kChecksumSize || file.front() != kHasChecksum) return {};
  const auto start = file.begin() + 1, end = start + kChecksumSize;
  std::string checksum(start, end);
  file.erase(file.begin(), end);
  return checksum;
}

}  // namespace

DrovikDatabase& ConfigHandleBase::GetData() {
  if (!data) {
    Ptr<DrovikDatabase> loaded = Load();
    Set(*loaded);
  }
  return *data;
}

DrovikDatabase& ConfigHandleBase::GetBakedData() {
  if (!baked) baked = LoadBaked();
  return *baked;
}

Ptr<DrovikDatabase> ConfigHandleBase::Load() {
  if (IsCacheExpired()) DeleteCached();
  else if (Ptr<DrovikDatabase> cached = LoadCache()) return cached;
  cachedChecksum.clear();
  return &GetBakedData();
}

// Renames a cache that does not decode. Otherwise the server would send patches for damaged bytes.
Ptr<DrovikDatabase> ConfigHandleBase::LoadCache() {
  const std::string path = GetCachePath();
  Ptr<DrovikDatabase> loaded = LoadFromFile(path, Root, cachedChecksum);
  std::error_code missing;
  if (!loaded && std::filesystem::file_size(path, missing) > 0 && !missing) SetAside(path);
  return loaded;
}

Ptr<DrovikDatabase> ConfigHandleBase::LoadFromFile(
    const std::string& filename, DrovikRoot& root, std::string& checksum) const {
  checksum.clear();
  try {
    std::optional<Bytes> bytes = ReadFile(filename);
    if (!bytes || bytes->empty()) return {};
    const std::string stored = TakeChecksum(*bytes), found = ChecksumCalculator::Calc(*bytes);
    if (!stored.empty() && stored != found) throw Error("Its end is missing, or it is damaged");
    Ptr<DrovikDatabase> loaded = Decode(*bytes, root);
    checksum = found;
    return loaded;
  } catch (const Error& error) {
    Logger::WarnCh(
        "config", Concat("Failed to load file ", filename, ". ", error.what()), FullTextOf(std::current_exception()));
    return {};
  }
}

void ConfigHandleBase::SetBakedData(Ptr<DrovikDatabase> database) {
  baked = std::move(database);
  if (baked) baked->RegisterToRoot(BakedRoot);
}

Ptr<DrovikDatabase> ConfigHandleBase::LoadBaked() {
  Ptr<DrovikDatabase> loaded;
  try {
    if (std::optional<std::string> bytes = AppFiles::Current().BakedResource(GetBakedResourcePath())) {
      loaded = Decode(AsBytes(*bytes), BakedRoot);
      bakedChecksum = ChecksumCalculator::Calc(AsBytes(*bytes));
    }
  } catch (const Error& error) {
    Logger::Warn("config", error.what());
  }
  if (!loaded) {
    BakedRoot.Unregister(type);
    loaded = static_cast<DrovikDatabase*>(RecordMaker::MakeOne(type, BakedRoot).get());
  }
  return loaded;
}

Ptr<DrovikDatabase> ConfigHandleBase::Decode(std::span<const std::uint8_t> bytes, DrovikRoot& into) const {
  // A root refuses a second database of the same type, so the old one is removed first. It returns if the new bytes are
  // damaged.
  Ptr<DrovikDatabase> old = into.Unregister(type);
  try {
    return static_cast<DrovikDatabase*>(FromBytes(bytes, type, into).get());
  } catch (...) {
    if (old) into.Register(*old);
    throw;
  }
}

void ConfigHandleBase::Set(std::span<const std::uint8_t> bytes) {
  data = Decode(bytes, Root);
  cachedChecksum = ChecksumCalculator::Calc(bytes);
  ConfigChanged.Dispatch();
}

void ConfigHandleBase::Set(DrovikDatabase& config) {
  data = &config;
  config.RegisterToRoot(Root);
  ConfigChanged.Dispatch();
}

Task<> ConfigHandleBase::Save(Bytes bytes) {
  cachedChecksum = co_await OnWorker([path = GetCachePath(), bytes = std::move(bytes)] {
    // After a restart, a slow disk may still be writing the same file for the session before.
    static std::mutex oneAtATime;
    const std::lock_guard lock(oneAtATime);
    const std::string checksum = ChecksumCalculator::Calc(bytes);
    std::string ofFile;
    return SaveToFile(WithChecksum(bytes, checksum), path, ofFile) ? checksum : std::string();
  });
}

bool ConfigHandleBase::SaveToFile(std::span<const std::uint8_t> bytes, const std::string& path, std::string& checksum) {
  checksum.clear();
  if (path.empty()) return false;
  try {
    std::filesystem::create_directories(std::filesystem::absolute(path).parent_path());
    WriteFile(path, bytes);
    checksum = ChecksumCalculator::Calc(bytes);
    return true;
  } catch (const std::exception& error) {
    Logger::WarnCh("config", Concat("Error saving to ", path, "\n", error.what()));
    return false;
  }
}

std::optional<Bytes> ConfigHandleBase::DataBytes() const {
  std::optional<Bytes> cached = ReadFile(GetCachePath());
  if (cached && !cached->empty()) {
    TakeChecksum(*cached);
    return cached;
  }
  std::optional<std::string> shipped = AppFiles::Current().BakedResource(GetBakedResourcePath());
  if (!shipped) return {};
  return Bytes(shipped->begin(), shipped->end());
}

void ConfigHandleBase::DeleteCached() {
  std::error_code failed;
  std::filesystem::remove(GetCachePath(), failed);
  if (failed) Logger::WarnCh("config", "DeleteCache error:", failed.message());
}

std::string ConfigHandleBase::GetCachePath() const {
  return Concat(AppFiles::Current().DataFolder(), "/", Name(), ".bytes");
}

}  // namespace kestrun
