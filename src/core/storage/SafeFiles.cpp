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
#include <ranges>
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
    Append(path, std::move(content));
    Start(lock);
    if (!hasFailed) return;
    // This write may succeed, for example if the player has freed some space. So its own result counts.
    WaitForAll(lock);
    const auto failure = failures.find(path);
    if (failure != failures.end()) throw Error(failure->second.reason);
  }

  void Flush(std::chrono::milliseconds patience) {
    std::unique_lock lock(mutex);
    if (!WaitForAll(lock, patience) || failures.empty()) return;
    for (const auto& [path, failure] : failures) {
      const bool hasNewer = std::ranges::find(jobs, path, &Job::path) != jobs.end();
      if (!hasNewer) Append(path, failure.content);
    }
    Start(lock);
    if (WaitForAll(lock, patience) && !failures.empty()) throw Error(failures.begin()->second.reason);
  }

  // Waits until nothing is left to write, and forgets a content that could not be written. The caller can then change
  // the file itself.
  void Release(const std::string& path) {
    std::unique_lock lock(mutex);
    oneIsDone.wait(lock, [this] { return !isRunning; });
    failures.erase(path);
  }

  // Returns the content that is not on the disk yet, or nullopt if the file there is the newest.
  std::optional<Bytes> Unwritten(const std::string& path) {
    const std::lock_guard lock(mutex);
    const auto newest = std::ranges::find(jobs.rbegin(), jobs.rend(), path, &Job::path);
    if (newest != jobs.rend()) return newest->content;
    const auto failure = failures.find(path);
    return failure == failures.end() ? std::nullopt : std::optional(failure->second.content);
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

  void Append(const std::string& path, Bytes content) {
    // The thread may be writing the first file. Those that wait are written only once.
    auto waiting = jobs | std::views::drop(1);
    if (const auto older = std::ranges::find(waiting, path, &Job::path); older != waiting.end()) {
      older->content = std::move(content);
      return;
    }
    jobs.push_back({path, std::move(content)});
    ++added;
  }

  void Start(std::unique_lock<std::mutex>& lock) {
    if (isRunning) return;
    if (thread.joinable()) thread.join();
    isRunning = true;
    try {
      thread = std::thread([this] { Work(); });
    } catch (const std::system_error&) {  // the system has no thread left, so this one waits for the disk
      lock.unlock();
      Work();
      lock.lock();
    }
  }

  // Waits only for the files that were added before, because others may follow without end. Returns false if the
  // patience is over first.
  bool WaitForAll(std::unique_lock<std::mutex>& lock, std::chrono::milliseconds patience = SafeFiles::kNoLimit) {
    return oneIsDone.wait_for(lock, patience, [this, last = added] { return done >= last || !isRunning; });
  }

  void Work() {
    std::unique_lock lock(mutex);
    while (!jobs.empty()) {
      Job& job = jobs.front();  // stays in the list, where Unwritten finds it; a deque does not move it
      lock.unlock();
      std::string failure;
      try {
        WriteBoth(job.path, job.content);
      } catch (const std::exception& error) {
        failure = error.what();
      }
      lock.lock();
      if (failure.empty()) failures.erase(job.path);
      else failures[job.path] = {std::move(job.content), failure};
      jobs.pop_front();
      ++done;
      oneIsDone.notify_all();
    }
    isRunning = false;
  }

  std::mutex mutex;
  std::condition_variable oneIsDone;
  std::deque<Job> jobs;
  std::uint64_t added = 0, done = 0;        // counts jobs
  std::map<std::string, Failure> failures;  // by path, until a write succeeds
  std::thread thread;
  bool isRunning = false;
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
void SafeFiles::Flush(std::chrono::milliseconds patience) { TheWriter().Flush(patience); }

void SafeFiles::WriteNow(const std::string& path, const Bytes& content) {
  TheWriter().Release(path);
  WriteBoth(path, content);
}

void SafeFiles::Delete(const std::string& path) {
  TheWriter().Release(path);
  const bool hadCopy = std::filesystem::remove(CopyOf(path));
  if (std::filesystem::remove(path) || hadCopy) SyncFolderOf(path);  // otherwise a power cut could bring the copy back
}

std::string SafeFiles::SetAside(const std::string& path) {
  TheWriter().Release(path);
  core::SetAside(CopyOf(path));
  return core::SetAside(path);
}

}  // namespace core
