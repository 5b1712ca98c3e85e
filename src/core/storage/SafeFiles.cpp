#include "core/storage/SafeFiles.h"

#include <fcntl.h>
#include <unistd.h>
#include <zlib.h>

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

void SyncFolderOf(const std::string& path) {
  const std::string folder = std::filesystem::path(path).parent_path();
  Sync(folder.empty() ? "." : folder);
}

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
    if (!isWriting) {
      if (thread.joinable()) thread.join();
      thread = std::thread([this] { Work(); });
      isWriting = true;  // set only now, because starting a thread can throw
    }
    if (!hasFailed) return;
    // This write may succeed, for example if the player has freed some space. So its own result counts.
    idle.wait(lock, [this] { return !isWriting; });
    const auto failure = failures.find(path);
    if (failure != failures.end()) throw Error(failure->second);
  }

  void Flush() {
    WaitUntilIdle();
    const std::lock_guard lock(mutex);
    const auto failed = std::exchange(failures, {});
    if (!failed.empty()) throw Error(failed.begin()->second);
  }

  void WaitUntilIdle() {
    std::unique_lock lock(mutex);
    idle.wait(lock, [this] { return !isWriting; });
  }

  // A deleted file needs no report of an earlier failure.
  void Forget(const std::string& path) {
    const std::lock_guard lock(mutex);
    failures.erase(path);
  }

 private:
  struct Job {
    std::string path;
    Bytes content;
  };

  void Work() {
    std::unique_lock lock(mutex);
    while (!jobs.empty()) {
      const Job job = std::move(jobs.front());
      jobs.pop_front();
      lock.unlock();
      std::string failure;
      try {
        WriteBoth(job.path, job.content);
      } catch (const std::exception& error) {
        failure = error.what();
      }
      lock.lock();
      if (failure.empty()) failures.erase(job.path);
      else failures[job.path] = failure;
    }
    isWriting = false;
    idle.notify_all();
  }

  std::mutex mutex;
  std::condition_variable idle;
  std::deque<Job> jobs;
  std::map<std::string, std::string> failures;  // by path, until a write succeeds or Flush reports them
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
  TheWriter().WaitUntilIdle();
  std::optional<Bytes> content = ReadCopy(CopyOf(path));
  return content ? content : ReadFile(path);
}

void SafeFiles::Write(const std::string& path, Bytes content) { TheWriter().Add(path, std::move(content)); }
void SafeFiles::Flush() { TheWriter().Flush(); }

void SafeFiles::Delete(const std::string& path) {
  TheWriter().WaitUntilIdle();
  TheWriter().Forget(path);
  const bool hadCopy = std::filesystem::remove(CopyOf(path));
  if (std::filesystem::remove(path) || hadCopy) SyncFolderOf(path);  // otherwise a power cut could bring the copy back
}

std::string SafeFiles::SetAside(const std::string& path) {
  TheWriter().WaitUntilIdle();
  core::SetAside(CopyOf(path));
  return core::SetAside(path);
}

}  // namespace core
