#include "core/storage/DataFolderLock.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <csignal>
#include <filesystem>
#include <thread>

#include "core/logging/Logger.h"
#include "core/objects/Error.h"
#include "core/text/Concat.h"

namespace core {

void CreateDataFolder(const std::string& folder) {
  std::error_code failure;
  if (std::filesystem::create_directories(folder, failure))
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
  if (failure) throw Error(Concat("The folder ", folder, " cannot be created: ", failure.message()));
}

static constexpr int kSecondStart = SIGUSR1;
static constinit std::atomic<void (*)()> answerToSecondStart = nullptr;

static void OnSecondStart(int) {
  if (void (*answer)() = answerToSecondStart) answer();
}

// Returns the process that has the lock, or 0 if the lock is free or the process cannot be seen from here.
static pid_t OwnerOf(int file) {
  struct flock asked{};
  asked.l_type = F_WRLCK;
  const bool isLocked = fcntl(file, F_GETLK, &asked) == 0 && asked.l_type != F_UNLCK;
  return isLocked && asked.l_pid > 0 ? asked.l_pid : 0;
}

static bool TakeLock(int file) {
  struct flock whole{};
  whole.l_type = F_WRLCK;
  return fcntl(file, F_SETLK, &whole) == 0;
}

// The signal handler comes first, because the signal ends a process without one.
DataFolderLock::DataFolderLock(const std::string& folder, void (*onSecondStart)(), std::chrono::milliseconds patience)
    : file(open((folder + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR)) {
  answerToSecondStart = onSecondStart;
  std::signal(kSecondStart, &OnSecondStart);
  if (TakeLock(file)) return;
  if (errno != EACCES && errno != EAGAIN) {  // some network drives have no locks
    Logger::WarnCh("App", "The data folder cannot be locked:", folder);
    return;
  }
  if (const pid_t owner = OwnerOf(file)) kill(owner, kSecondStart);
  for (const auto end = std::chrono::steady_clock::now() + patience; std::chrono::steady_clock::now() < end;) {
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    if (TakeLock(file)) return;
  }
  close(file);
  throw Error("It is already running with the data in " + folder);
}

DataFolderLock::~DataFolderLock() {
  answerToSecondStart = nullptr;
  close(file);
}

}  // namespace core
