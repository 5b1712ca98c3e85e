#pragma once
// A fuzz target is a program that reads random bytes in place of a file, an answer or a message. `tools/fuzz` runs it.
// Each target is one .cpp file that includes this header and defines Prepare and Try.
#include <filesystem>
#include <span>

#include "core/storage/Files.h"

namespace core {

using FuzzInput = std::span<const std::uint8_t>;

// Valid inputs, which the fuzzer changes. Take them from the content where that is possible.
class FuzzSeeds {
 public:
  explicit FuzzSeeds(std::string folder) : folder(std::move(folder)) {}
  void Add(FuzzInput bytes) {
    if (!folder.empty() && bytes.size() <= kLargest) WriteFile(Concat(folder, "/seed-", ++count), bytes);
  }
  void Add(std::string_view text) { Add({reinterpret_cast<const std::uint8_t*>(text.data()), text.size()}); }
  // For targets whose first byte selects what they do with the rest.
  void Add(std::uint8_t choice, FuzzInput bytes) {
    Bytes joined{choice};
    joined.insert(joined.end(), bytes.begin(), bytes.end());
    Add(joined);
  }
  void Add(std::uint8_t choice, std::string_view text) {
    Add(choice, {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()});
  }

 private:
  static constexpr std::size_t kLargest = 64 << 10;  // small inputs run faster
  const std::string folder;                          // empty: one input runs again, and needs no seeds
  int count = 0;
};

inline std::string_view TextOf(FuzzInput input) { return {reinterpret_cast<const char*>(input.data()), input.size()}; }

// The content that lies beside the program, as the game and the server use it.
inline std::string BuiltContent() { return std::filesystem::canonical("/proc/self/exe").parent_path() / "content"; }

// Returns the files of a folder of the content, the smallest first.
inline std::vector<std::string> ContentFiles(const std::string& folder, std::string_view extension) {
  std::vector<std::pair<std::uintmax_t, std::string>> found;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(Concat(BuiltContent(), "/", folder)))
    if (entry.is_regular_file() && entry.path().extension() == extension)
      found.emplace_back(entry.file_size(), entry.path());
  std::ranges::sort(found);
  std::vector<std::string> paths;
  for (auto& [size, path] : found) paths.push_back(std::move(path));
  return paths;
}

}  // namespace core

// Runs once.
void Prepare(core::FuzzSeeds& seeds);
// Runs for each input. It may throw an Error, which refuses the input. Any other exception is a fault.
void Try(core::FuzzInput input);

extern "C" int LLVMFuzzerInitialize(int* count, char*** arguments) {
  std::string seeds;
  for (int index = 1; index < *count; ++index)
    if (std::filesystem::is_directory((*arguments)[index])) seeds = (*arguments)[index];
  if (!seeds.empty()) core::Logger::Init({}, /*historySize=*/8);  // prints nothing
  core::FuzzSeeds inputs(seeds);
  Prepare(inputs);
  core::FreeReleased();
  return 0;
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  try {
    Try({data, size});
  } catch (const core::Error& refusal) {
    core::Logger::Log("Refused:", refusal.what());
  }
  core::FreeReleased();
  return 0;
}
