#pragma once
#include <chrono>
#include <string>

namespace core {

// Creates a folder that only the user may read, unless the folder exists. Throws an Error that names it.
void CreateDataFolder(const std::string& folder);

// Keeps a folder with players' data for this process. Two games or two servers with the same folder would overwrite
// each other's files. The system removes the lock when the process ends, even if it is killed.
class DataFolderLock final {
 public:
  // If another process has the lock, that process calls its `onSecondStart`, in a signal handler. This one waits,
  // because the other may be about to end, and throws an Error when `patience` is over. While the other only writes its
  // last saves, this one waits without a limit.
  DataFolderLock(const std::string& folder, void (*onSecondStart)(), std::chrono::milliseconds patience);
  DataFolderLock(const DataFolderLock&) = delete;
  // Call this when only the last files remain to be written. The next start then waits without a limit.
  void TellThatItEnds();
  ~DataFolderLock();  // waits until SafeFiles has written everything

 private:
  int file;
};

}  // namespace core
