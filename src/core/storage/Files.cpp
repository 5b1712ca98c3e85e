#include "core/storage/Files.h"

#include <array>
#include <filesystem>
#include <fstream>

#include "core/objects/Error.h"
#include "core/text/Concat.h"

namespace core {

std::optional<Bytes> ReadFile(const std::string& path) {
  std::error_code failed;
  auto size = std::filesystem::file_size(path, failed);
  if (failed == std::errc::no_such_file_or_directory) return std::nullopt;
  if (failed) throw Error(Concat("Cannot read ", path, ": ", failed.message()));
  std::ifstream stream(path, std::ios::binary);
  // Reads piece by piece, because a vector of the whole size would first be filled with zeros.
  Bytes bytes;
  bytes.reserve(size);
  std::array<std::uint8_t, 16 << 10> piece;
  while (stream.read(reinterpret_cast<char*>(piece.data()), piece.size()) || stream.gcount() > 0)
    bytes.insert(bytes.end(), piece.begin(), piece.begin() + stream.gcount());
  if (!stream.is_open() || stream.bad() || bytes.size() < size) throw Error(Concat("Cannot read ", path));
  return bytes;
}

// A file must not be readable by more users than its folder is: it may hold the player's keys.
static void KeepAsPrivateAsItsFolder(const std::filesystem::path& file) {
  using std::filesystem::perms;
  std::error_code ignored;
  // All permissions, if they cannot be read.
  const perms ofFolder = std::filesystem::status(file.parent_path(), ignored).permissions();
  std::filesystem::permissions(
      file, ~ofFolder & (perms::group_all | perms::others_all), std::filesystem::perm_options::remove, ignored);
}

void WriteFile(const std::string& path, std::span<const std::uint8_t> bytes) {
  std::string beside = path + ".new";
  std::ofstream stream(beside, std::ios::binary | std::ios::trunc);
  KeepAsPrivateAsItsFolder(beside);
  stream.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
  stream.close();
  std::error_code failed;
  if (stream) std::filesystem::rename(beside, path, failed);
  if (stream && !failed) return;
  std::error_code ignored;
  std::filesystem::remove(beside, ignored);  // a half-written file only wastes disk space
  throw Error(Concat("Cannot write ", path, failed ? ": " + failed.message() : ""));
}

std::string SetAside(const std::string& path) {
  std::string damaged = path + ".damaged";
  std::error_code failed;
  std::filesystem::rename(path, damaged, failed);
  return failed ? path : damaged;
}

}  // namespace core
