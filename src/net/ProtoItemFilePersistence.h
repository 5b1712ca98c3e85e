#pragma once
#include "data/Record.h"

namespace lumaro::net {

// The part of ProtoItemFilePersistence that does not depend on the record's type.
class ProtoItemFiles {
 public:
  static std::string SavePath();  // the app's data folder
  static std::string GetSavePath(const std::string& filename);
  static bool DoesSaveExist(const std::string& filename);
  static void Delete(const std::string& filename);
  // Turns a name from outside, such as a player's id, into a file name. Different names give different files, and none
  // of them leaves the data folder.
  static std::string AsFileName(std::string_view name);

 protected:
  static Ptr<ProtoItem> Load(const std::string& filename, const TypeInfo& type);
  static bool Save(const std::string& filename, const ProtoItem& record);
};

// Stores one record in one file of the app's data folder. Loading and saving never throw: failures are logged.
template <class T>
class ProtoItemFilePersistence : public ProtoItemFiles {
 public:
  // null if it cannot be loaded
  static Ptr<T> Load(const std::string& filename) { return Cast<T>(ProtoItemFiles::Load(filename, T::info)); }
  static bool Save(const std::string& filename, const T& record) { return ProtoItemFiles::Save(filename, record); }
};

}  // namespace lumaro::net
