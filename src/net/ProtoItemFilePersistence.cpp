#include "net/ProtoItemFilePersistence.h"

#include <filesystem>

#include "core/storage/AppFiles.h"
#include "core/storage/Files.h"
#include "core/text/PercentEncoded.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"

namespace lumaro::net {

static constexpr int kSaveFailed = 10;

std::string ProtoItemFiles::SavePath() { return AppFiles::Current().DataFolder(); }
std::string ProtoItemFiles::GetSavePath(const std::string& filename) {
  return std::filesystem::path(SavePath()) / filename;
}
bool ProtoItemFiles::DoesSaveExist(const std::string& filename) {
  return std::filesystem::exists(GetSavePath(filename));
}
void ProtoItemFiles::Delete(const std::string& filename) { std::filesystem::remove(GetSavePath(filename)); }

std::string ProtoItemFiles::AsFileName(std::string_view name) { return PercentEncoded(name, "-_"); }

Ptr<ProtoItem> ProtoItemFiles::Load(const std::string& filename, const TypeInfo& type) {
  const std::string path = GetSavePath(filename);
  try {
    const std::optional<Bytes> bytes = ReadFile(path);
    return bytes ? FromBytes(*bytes, type) : nullptr;
  } catch (const Error& error) {
    Logger::WarnCh("File", "Exception thrown when loading proto item from file", type.ShortName(), path, error.what());
    return nullptr;
  }
}

bool ProtoItemFiles::Save(const std::string& filename, const ProtoItem& record) {
  const std::string path = GetSavePath(filename);
  try {
    const Bytes bytes = ToBytes(record);
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    WriteFile(path, bytes);
    return true;
  } catch (const std::exception& error) {
    Logger::ErrorCh("File", kSaveFailed, "Exception thrown when saving proto item tp file", record.Type().ShortName(),
                    path, error.what());
    return false;
  }
}

}  // namespace lumaro::net
