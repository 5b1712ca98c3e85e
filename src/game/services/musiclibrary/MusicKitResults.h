#pragma once
#include "game/services/musiclibrary/MusicKitRecords.h"

namespace lumaro::musickit {

struct MusicKitResult {
  std::string Error;
  bool Success() const { return Error.empty(); }
};

// An answer can be a success and still hold nothing: whoever looks for something asks for results.
template <class T>
struct MusicKitRequestResult : MusicKitResult {
  std::optional<musickit::Response<T>> Response{};
  bool NotFound = false;  // a success: the service knows nothing by that id

  static MusicKitRequestResult CreateError(std::string error) { return {{std::move(error)}, {}}; }
  static MusicKitRequestResult CreateSuccess(musickit::Response<T> response) { return {{}, std::move(response)}; }

  bool HasResults() const { return Response && !Response->data.empty(); }
  bool HasSingleResult() const { return Response && Response->data.size() == 1; }
  const T* SingleResult() const { return HasSingleResult() ? &Response->data.front() : nullptr; }
  T* SingleResult() { return HasSingleResult() ? &Response->data.front() : nullptr; }
};

// Opens the web API. It is held in memory only, and stands in no log.
struct MusicKitTokenData {
  std::string Token;
  DateTime Expiry;
};

struct MusicKitUtils {
  static bool IsPlainId(std::string_view id);  // false: as a part of a path it would lead elsewhere
  static bool IsTokenValid(const std::optional<MusicKitTokenData>& tokenData, DateTime currentTime);
};

}  // namespace lumaro::musickit
