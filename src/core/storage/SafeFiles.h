#pragma once
#include "core/storage/Files.h"

namespace core {

// Reads and writes the files that hold what a player owns: the profile, the preferences, a server's accounts.
// Each file is kept twice: `path` holds the content alone, and `path.copy` holds a checksum and the content. Damage to
// one of them loses nothing. After a power cut, a read gives the old content or the new.
class SafeFiles {
 public:
  // Returns nullopt if there is no such file. If the copy is damaged, `path` is returned unchecked, and the caller must
  // decode it with care.
  static std::optional<Bytes> Read(const std::string& path);

  // Returns at once; a thread writes the files in the order of the calls. If that fails, the next Flush throws an
  // Error. The next Write of the same file then waits until the file is written, and throws if that fails again.
  static void Write(const std::string& path, Bytes content);
  static void Flush();  // waits until all files are on the disk

  static void Delete(const std::string& path);
  static std::string SetAside(const std::string& path);  // renames both files; returns the new name of the first
};

}  // namespace core
