#pragma once
#include <chrono>

#include "core/storage/Files.h"

namespace core {

// Reads and writes the files that hold what a player owns: the profile, the preferences, a server's accounts.
// Each file is kept twice: `path` holds the content alone, and `path.copy` holds a checksum and the content. Damage to
// one of them loses nothing. After a power cut, a read gives the old content or the new.
class SafeFiles {
 public:
  // Returns the newest content, even while it is being written, or nullopt if there is no such file. If the copy is
  // damaged, `path` is returned unchecked, and the caller must decode it with care. Throws an Error if the folder is
  // missing: it may come back, with the file.
  static std::optional<Bytes> Read(const std::string& path);

  // Returns at once; a thread writes the newest content of each file. If one file must be on the disk before another,
  // call Flush in between. If a write fails, for example because the disk is full, the content is kept: Read returns
  // it, and Flush writes it again. The next Write of the same file waits until the file is written, and throws an Error
  // if that fails again.
  static void Write(const std::string& path, Bytes content);
  // Waits until everything that was written before is on the disk, or until the patience is over. Throws an Error if a
  // file still cannot be written.
  static void Flush(std::chrono::milliseconds patience = kNoLimit);
  static constexpr std::chrono::hours kNoLimit{24};  // longer than any disk takes

  // These wait until everything that was written before is on the disk, and then change the file there. So when a
  // server ends the sessions of an account and then deletes it, no session is left without an account.
  static void WriteNow(const std::string& path, const Bytes& content);  // if it throws, the content is not kept
  static void Delete(const std::string& path);
  static std::string SetAside(const std::string& path);  // renames both files; returns the new name of the first
};

}  // namespace core
