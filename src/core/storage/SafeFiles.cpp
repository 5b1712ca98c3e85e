#include "core/storage/SafeFiles.h"

#include <fcntl.h>
#include <unistd.h>
#include <zlib.h>

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <filesystem>
#include <map>
#include <mutex>
#include <thread>

#include "core/logging/Logger.h"
#include "core/objects/Error.h"
#include "core/text/Concat.h"

namespace core {

namespace {

constexpr std::size_t kChecksumSize = 4;  // bytes, the lowest first

std::string CopyOf(const std::string& path) { return path + ".copy"; }

Bytes ChecksumOf(std::span<const std::uint8_t> content) {
  const auto crc = crc32_z(0, content.data(), content.size());
  Bytes checksum;
  for (std::size_t i = 0; i < kChecksumSize; ++i) checksum.push_back(static_cast<std::uint8_t>(crc >> (8 * i)));
  return checksum;
}

// Waits until the file or folder is on the disk. Before that, a power cut can undo a write or a rename.
void Sync(const std::string& path) {
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  const bool synced = file >= 0 && fsync(file) == 0;
  const std::error_code cause(errno, std::generic_category());
  if (file >= 0) close(file);
  if (!synced) throw Error(Concat("Cannot write ", path, " to the disk: ", cause.message()));
}

std::string FolderOf(const std::string& path) {
  const std::string folder = std::filesystem::path(path).parent_path();
  return folder.empty() ? "." : folder;
}

void SyncFolderOf(const std::string& path) { Sync(FolderOf(path)); }

void Replace(const std::string& path, std::span<const std::uint8_t> content) {
  const std::string next = path + ".next";
  WriteFile(next, content);
  Sync(next);
  std::filesystem::rename(next, path);
}

// Writes the copy first, so the copy is the newer file whenever the two differ.
void WriteBoth(const std::string& path, const Bytes& content) {
  Bytes copy = ChecksumOf(content);
  copy.insert(copy.end(), content.begin(), content.end());
  Replace(CopyOf(path), copy);
  Replace(path, content);
  SyncFolderOf(path);
}

// Writes the files on its own thread. The thread ends when no file waits.
class Writer {
 public:
  void Add(const std::string& path, Bytes content) {
    std::unique_lock lock(mutex);
    const bool hasFailed = failures.contains(path);
    if (!jobs.empty() && jobs.back().path == path) jobs.back().content = std::move(content);
    else jobs.push_back({path, std::move(content)});
    Start();
    if (!hasFailed) return;
    // This write may succeed, for example if the player has freed some space. So its own result counts.
    idle.wait(lock, [this] { return !isWriting; });
    const auto failure = failures.find(path);
    if (failure != failures.end()) throw Error(failure->second.reason);
  }

  void Flush(std::optional<std::chrono::milliseconds> patience) {
    std::unique_lock lock(mutex);
    const auto isIdle = [this] { return !isWriting; };
    const auto wait = [&] {
      return patience ? idle.wait_for(lock, *patience, isIdle) : (idle.wait(lock, isIdle), true);
    };
    if (!wait() || failures.empty()) return;
    for (const auto& [path, failure] : failures) jobs.push_back({path, failure.content});
    Start();
    if (wait() && !failures.empty()) throw Error(failures.begin()->second.reason);
  }

  void WaitUntilIdle() {
    std::unique_lock lock(mutex);
    idle.wait(lock, [this] { return !isWriting; });
  }

  // Returns the content that is not on the disk yet, or nullopt if the file there is the newest.
  std::optional<Bytes> Unwritten(const std::string& path) {
    const std::lock_guard lock(mutex);
    const auto newest = std::find_if(jobs.rbegin(), jobs.rend(), [&](const Job& job) { return job.path == path; });
    if (newest != jobs.rend()) return newest->content;
    if (current.path == path) return current.content;
    const auto failure = failures.find(path);
    return failure == failures.end() ? std::nullopt : std::optional(failure->second.content);
  }

  bool HasFailed() {
    const std::lock_guard lock(mutex);
    return !failures.empty();
  }

  void Forget(const std::string& path) {
    const std::lock_guard lock(mutex);
    failures.erase(path);
  }

 private:
  struct Job {
    std::string path;
    Bytes content;
  };
  struct Failure {
    Bytes content;
    std::string reason;
  };

  void Start() {
    if (isWriting) return;
    if (thread.joinable()) thread.join();
    thread = std::thread([this] { Work(); });
    isWriting = true;  // set only now, because starting a thread can throw
  }

  void Work() {
    std::unique_lock lock(mutex);
    while (!jobs.empty()) {
      current = std::move(jobs.front());
      jobs.pop_front();
      lock.unlock();
      std::string failure;
      try {
        WriteBoth(current.path, current.content);
      } catch (const std::exception& error) {
        failure = error.what();
      }
      lock.lock();
      if (failure.empty()) failures.erase(current.path);
      else failures[current.path] = {std::move(current.content), failure};
      current = {};
    }
    isWriting = false;
    idle.notify_all();
  }

  std::mutex mutex;
  std::condition_variable idle;
  std::deque<Job> jobs;
  Job current;                              // which the thread writes; only the thread changes it, under the lock
  std::map<std::string, Failure> failures;  // by path, until a write succeeds
  std::thread thread;
  bool isWriting = false;
};

// Never destroyed, because its thread may still write when the program ends.
Writer& TheWriter() {
  static Writer* const writer = new Writer;
  return *writer;
}

// Returns nullopt if the copy is missing or damaged.
std::optional<Bytes> ReadCopy(const std::string& path) {
  try {
    const std::optional<Bytes> copy = ReadFile(path);
    if (!copy) return std::nullopt;
    const auto start = copy->begin() + static_cast<std::ptrdiff_t>(std::min(copy->size(), kChecksumSize));
    Bytes content(start, copy->end());
    if (!content.empty() && ChecksumOf(content) == Bytes(copy->begin(), start)) return content;
    Logger::Warn(path, "is damaged and is not used");
  } catch (const Error& error) {
    Logger::Warn(error.what());
  }
  return std::nullopt;
}

}  // namespace

std::optional<Bytes> SafeFiles::Read(const std::string& path) {
  if (std::optional<Bytes> newest = TheWriter().Unwritten(path)) return newest;
  std::optional<Bytes> content = ReadCopy(CopyOf(path));
  if (!content) content = ReadFile(path);
  if (!content && !std::filesystem::exists(FolderOf(path)))
    throw Error(Concat("Cannot read ", path, ": its folder is missing"));
  return content;
}

void SafeFiles::Write(const std::string& path, Bytes content) { TheWriter().Add(path, std::move(content)); }
void SafeFiles::Flush(std::optional<std::chrono::milliseconds> patience) { TheWriter().Flush(patience); }
bool SafeFiles::HasFailed() { return TheWriter().HasFailed(); }

void SafeFiles::WriteNow(const std::string& path, const Bytes& content) {
  TheWriter().WaitUntilIdle();
  TheWriter().Forget(path);
  WriteBoth(path, content);
}

void SafeFiles::Delete(const std::string& path) {
  TheWriter().WaitUntilIdle();
  TheWriter().Forget(path);
  const bool hadCopy = std::filesystem::remove(CopyOf(path));
  if (std::filesystem::remove(path) || hadCopy) SyncFolderOf(path);  // otherwise a power cut could bring the copy back
}

std::string SafeFiles::SetAside(const std::string& path) {
  TheWriter().WaitUntilIdle();
  TheWriter().Forget(path);
  core::SetAside(CopyOf(path));
  return core::SetAside(path);
}

}  // namespace core
