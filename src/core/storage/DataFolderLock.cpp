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
#include "core/storage/SafeFiles.h"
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

// A process locks the whole file. When it only has to write its last saves, it releases all but these bytes.
static constexpr off_t kLockWhileEnding = 1;

// Describes the lock of another process. If there is none, its type is F_UNLCK.
static struct flock OtherLock(int file) {
  struct flock found{};
  found.l_type = F_WRLCK;
  fcntl(file, F_GETLK, &found);
  return found;
}

static bool OtherIsEnding(int file) {
  const struct flock other = OtherLock(file);
  return other.l_type == F_UNLCK || other.l_len == kLockWhileEnding;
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
  const pid_t owner = OtherLock(file).l_pid;
  if (owner > 0) kill(owner, kSecondStart);  // otherwise it has just ended, or cannot be seen from here
  const auto end = std::chrono::steady_clock::now() + patience;
  while (std::chrono::steady_clock::now() < end || OtherIsEnding(file)) {
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    if (TakeLock(file)) return;
  }
  close(file);
  throw Error("It is already running with the data in " + folder);
}

void DataFolderLock::TellThatItEnds() {
  answerToSecondStart = nullptr;
  struct flock rest{};
  rest.l_type = F_UNLCK;
  rest.l_start = kLockWhileEnding;
  fcntl(file, F_SETLK, &rest);
}

// Somebody who closes the game may shut the machine down next. The system then asks all processes to end, and waits for
// those that ignore it.
DataFolderLock::~DataFolderLock() {
  const auto onTerminate = std::signal(SIGTERM, SIG_IGN), onHangUp = std::signal(SIGHUP, SIG_IGN);
  TellThatItEnds();
  try {
    SafeFiles::Flush();
  } catch (const Error& failed) {
    Logger::WarnCh("App", "Not everything is saved:", failed.what());
  }
  close(file);
  std::signal(SIGTERM, onTerminate);
  std::signal(SIGHUP, onHangUp);
}

}  // namespace core
