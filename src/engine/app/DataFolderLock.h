#pragma once
#include <chrono>
#include <string>

namespace engine {

// Keeps the folder with the player's data for this process. Two games with the same folder would overwrite each other's
// progress. The system removes the lock when the process ends, even if it is killed.
class DataFolderLock final {
 public:
  // If another process has the lock, that process calls its `onSecondStart`, in a signal handler. This one waits,
  // because the other may be about to end, and throws an Error when `patience` is over.
  DataFolderLock(const std::string& folder, void (*onSecondStart)(), std::chrono::milliseconds patience);
  DataFolderLock(const DataFolderLock&) = delete;
  ~DataFolderLock();

 private:
  int file;
};

}  // namespace engine
