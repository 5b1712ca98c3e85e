#pragma once
#include "data/Record.h"

namespace lumaro::net {

// What does not depend on the kind of record.
class ProtoItemFiles {
 public:
  static std::string SavePath();  // the app's data folder
  static std::string GetSavePath(const std::string& filename);
  static bool DoesSaveExist(const std::string& filename);
  static void Delete(const std::string& filename);
  // For a name that comes from outside, such as a player's id: no two get the same, and none leaves its folder.
  static std::string AsFileName(std::string_view name);

 protected:
  static Ptr<ProtoItem> Load(const std::string& filename, const TypeInfo& type);
  static bool Save(const std::string& filename, const ProtoItem& record);
};

// Keeps one record as one file below the app's data folder. Neither loading nor saving throws: failures are logged.
template <class T>
class ProtoItemFilePersistence : public ProtoItemFiles {
 public:
  // or none
  static Ptr<T> Load(const std::string& filename) { return Cast<T>(ProtoItemFiles::Load(filename, T::info)); }
  static bool Save(const std::string& filename, const T& record) { return ProtoItemFiles::Save(filename, record); }
};

}  // namespace lumaro::net
