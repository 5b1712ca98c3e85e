#pragma once
#include "game/services/musiclibrary/MusicKitRecords.h"

namespace lumaro::musickit {

struct MusicKitResult {
  std::string Error;
  bool Success() const { return Error.empty(); }
};

// A successful answer may be empty, so check HasResults.
template <class T>
struct MusicKitRequestResult : MusicKitResult {
  std::optional<musickit::Response<T>> Response{};
  bool NotFound = false;  // the request succeeded, but there is nothing with that id

  static MusicKitRequestResult CreateError(std::string error) { return {{std::move(error)}, {}}; }
  static MusicKitRequestResult CreateSuccess(musickit::Response<T> response) { return {{}, std::move(response)}; }

  bool HasResults() const { return Response && !Response->data.empty(); }
  bool HasSingleResult() const { return Response && Response->data.size() == 1; }
  const T* SingleResult() const { return HasSingleResult() ? &Response->data.front() : nullptr; }
  T* SingleResult() { return HasSingleResult() ? &Response->data.front() : nullptr; }
};

// The token for the web API. It is only kept in memory, and never logged.
struct MusicKitTokenData {
  std::string Token;
  DateTime Expiry;
};

struct MusicKitUtils {
  static bool IsPlainId(std::string_view id);  // false if the id could change the path of a request
  static bool IsTokenValid(const std::optional<MusicKitTokenData>& tokenData, DateTime currentTime);
};

}  // namespace lumaro::musickit
