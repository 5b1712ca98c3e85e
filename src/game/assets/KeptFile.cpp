#include "game/assets/KeptFile.h"

#include <zlib.h>

#include "core/storage/AppFiles.h"
#include "core/text/StringExtensions.h"
#include "engine/app/WebRequest.h"
#include "engine/assets/BundleCache.h"

namespace lumaro {

static constexpr std::string_view kShipped = "shipped://";

bool IsShipped(const std::string& url) { return url.starts_with(kShipped); }

Bytes ReadShippedFile(const std::string& url) {
  const std::string file =
      AppFiles::Current().BakedResource(Concat("Shipped/", url.substr(kShipped.size()))).value_or("");
  return {file.begin(), file.end()};
}

static bool HasRightChecksum(std::span<const std::uint8_t> bytes, std::int64_t crc) {
  return !bytes.empty() && (crc == 0 || crc == static_cast<std::int64_t>(crc32_z(0, bytes.data(), bytes.size())));
}

bool IsLoadable(const std::string& id, const std::string& url) { return IsPlainFileName(id) && IsValidURL(url); }

Task<Bytes> LoadKeptFile(Ref<IFileStorage> storage, std::string id, std::string url, std::int64_t crc) {
  co_await NextFrame();
  if (IsShipped(url)) co_return ReadShippedFile(url);
  if (storage->GetExists(id)) {
    std::optional<Bytes> kept = ReadFile(storage->GetFilepath(id));
    if (kept && HasRightChecksum(*kept, crc)) co_return std::move(*kept);
    storage->Remove(id);  // the stored file is damaged or out of date
  }
  Ref<WebRequest> request = co_await WebRequest::Send(url);
  if (request->result != RequestResult::Success || !HasRightChecksum(request->body, crc)) co_return Bytes();
  try {
    storage->Store(request->body, id);
  } catch (const Error& full) {
    Logger::WarnCh("File", full.what());  // the file can still be used
  }
  co_return std::move(request->body);
}

}  // namespace lumaro
