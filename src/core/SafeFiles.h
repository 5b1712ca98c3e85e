#pragma once
#include "core/Files.h"

namespace core {

// The files that hold what a player owns: the profile, the preferences, the accounts of a server.
// Each is kept twice. `path` holds the content alone, and `path.copy` holds it behind a checksum, so damage to one of
// the two files loses nothing. Both are on the disk before the next write begins; a power cut leaves the old content
// or the new.
class SafeFiles {
 public:
  // None when there is no such file. Without a sound copy, `path` is returned unchecked: the caller must decode it.
  static std::optional<Bytes> Read(const std::string& path);

  // Returns at once. A thread writes one file after the other, in the order of the calls. When it has failed, the next
  // Write of the same file or the next Flush throws an Error.
  static void Write(const std::string& path, Bytes content);
  static void Flush();  // waits until everything is on the disk

  static void Delete(const std::string& path);
  static std::string SetAside(const std::string& path);  // both files; returns the new name of the first
};

}  // namespace core
