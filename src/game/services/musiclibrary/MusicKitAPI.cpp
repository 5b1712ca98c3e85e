/*
 * Turns calls for playlists, songs and storefronts into HTTP requests and their JSON answers into
 * typed results. Send is the one way out: it signs in if needed, adds both tokens and tells
 * answers from failures, after which Parse builds the result. The tokens are members shared by all
 * requests, so after a co_await they may have been changed by another request. GetPlaylist goes
 * further and follows the page links until it has the whole list. Some IMusicKitAPI members are
 * defined here too; they reach the service through Get, which each implementation supplies.
 */
#include "game/services/musiclibrary/MusicKitAPI.h"

#include "core/logging/Secrets.h"
#include "core/text/PercentEncoded.h"
#include "engine/app/WebRequest.h"
#include "game/services/musiclibrary/MusicKitLog.h"
#include "game/services/musiclibrary/MusicKitNativeInterface.h"
#include "logic/platform/VexorTime.h"

namespace lumaro::musickit {

namespace {

constexpr std::uint64_t kLargestAnswer = 8 << 20;  // in bytes; a page of 100 tracks has about 150,000
// Ends GetPlaylist if the page paths keep changing without an end; pages of 100 tracks would give
// 100,000 tracks by then.
constexpr int kMostPages = 1000;
constexpr int kMostReservedTracks = 10'000;
constexpr int kNotFound = 404;  // an HTTP status
constexpr std::size_t kMostLoggedLetters = 1000;

// Refuses tokens with a line break, because they could add other headers.
bool CanBeSent(const std::string& token) {
  // Lets through the bytes 33 to 126, so spaces, control characters and non-ASCII letters are
  // refused as well. An empty token passes; for the developer token, IsTokenValid catches that.
  return std::ranges::none_of(token, [](char letter) {
    const auto byte = static_cast<unsigned char>(letter);
    return byte <= ' ' || byte >= 127;
  });
}

// Refuses "//host/path", which could mean another host.
bool IsOwnPath(std::string_view path) {
  return path.starts_with('/') && !path.starts_with("//") && path.find('\\') == path.npos;
}

// Makes /v1/more into /v1/more?include=tracks,catalog, while a path that already has ?offset=1
// gets &include=tracks,catalog.
std::string WithTracksIncluded(const std::string& path) {
  return Concat(path, path.find('?') == path.npos ? "?" : "&", "include=tracks,catalog");
}

}  // namespace

template <class... P> void MusicKitAPI::Log(const P&... pieces) const { LogIfVerbose(*developerSettings, pieces...); }

bool IMusicKitAPI::NeedsSignIn() const {
  const DateTime now = vexorTime->ExecutionTimestamp();
  return !MusicKitUtils::IsTokenValid(developerTokenData, now) || !MusicKitUtils::IsTokenValid(userTokenData, now);
}

// ---- Signing in

Task<MusicKitResult> MusicKitAPI::SignInIfRequired() {
  Log("MusicKitAPI:SignInIfRequired - start");
  if (!NeedsSignIn()) {
    Log("MusicKitAPI:SignInIfRequired - does not need signing in");
    co_return MusicKitResult{};
  }
  if (!musicKitSetup.RequestTokenDelegate) {
    Log("MusicKitAPI:SignInIfRequired - delegate not set for developerToken");
    co_return MusicKitResult{"MusicKitSetup.RequestTokenDelegate not set so no DeveloperToken"};
  }
  Log("MusicKitAPI:SignInIfRequired - requesting token");
  // Also runs if only the user token has expired; the developer token is replaced then too.
  developerTokenData = co_await musicKitSetup.RequestTokenDelegate();
  if (!MusicKitUtils::IsTokenValid(developerTokenData, vexorTime->ExecutionTimestamp()) ||
      !CanBeSent(developerTokenData->Token)) {
    developerTokenData.reset();
    Log("MusicKitAPI:SignInIfRequired - developerToken returned is invalid");
    co_return MusicKitResult{"MusicKitSetup.RequestTokenDelegate returned invalid DeveloperToken"};
  }
  co_return co_await RequestUserToken();
}

Task<MusicKitResult> MusicKitAPI::RequestUserToken() {
  using Result = MusicKitNativeInterface::RequestUserTokenResultCode;
  constexpr int kMinutesOfUserToken = 30;  // an assumption, because the service does not tell when the token expires
  // Turns the callback into something to await. The callback sets its own copy, which shares its
  // state with the one awaited here.
  Completion<std::pair<std::string, Result>> answered;
  nativeInterface->RequestMusicKitUserToken(
      developerTokenData->Token,
      {this, [answered](const std::string& userToken, Result result) mutable { answered.Set({userToken, result}); }});
  auto [userToken, result] = co_await answered;
  // A user token that cannot go into a header counts as a failed sign-in: one with a line break
  // gives ErrorUnknown.
  if (result == Result::Success && !CanBeSent(userToken)) result = Result::ErrorUnknown;
  if (result != Result::Success) {
    Log("MusicKitAPI:SignInIfRequired - native signin error:", EnumName(result));
    userTokenData.reset();
    co_return MusicKitResult{std::string(EnumName(result))};
  }
  userTokenData = {userToken, vexorTime->ExecutionTimestamp() + TimeSpan::FromMinutes(kMinutesOfUserToken)};
  co_return MusicKitResult{};
}

// ---- Requests

Task<IMusicKitAPI::Answer> MusicKitAPI::Get(std::string path, std::string description) {
  // The path is appended to baseAddress as text, so one that could name another host has to stop
  // here, before the tokens are attached.
  if (!IsOwnPath(path)) co_return Answer{{"No path of the music service: " + path}};
  co_return co_await Send(path, std::nullopt, description);
}

Task<IMusicKitAPI::Answer> MusicKitAPI::Send(
    std::string path, std::optional<std::string> postedJson, std::string description) {
  const MusicKitResult signedIn = co_await SignInIfRequired();
  // While this request waited for the user's token, another one may have removed the developer token.
  if (!signedIn.Success() || !developerTokenData || !userTokenData) co_return Answer{{"Error signing in"}};

  // A redirect is not followed, since it could carry the token headers to another host; a 302 ends
  // as an error below.
  WebRequestOptions options{.maximumBytes = kLargestAnswer, .followsRedirects = false};
  options.headers = {
      {"Music-User-Token", userTokenData->Token}, {"Authorization", "Bearer " + developerTokenData->Token}};
  if (postedJson) {
    options.method = "POST";
    options.body.assign(postedJson->begin(), postedJson->end());
    options.headers.emplace_back("Content-Type", "application/json");
    options.headers.emplace_back("Accept", "application/json");
  }
  const Ref<WebRequest> request = WebRequest::Send(baseAddress + path, options);
  // The guard lives in the coroutine's frame, so it is also destroyed if the task is dropped
  // during the wait below. Declared after the co_await, it would not cover that.
  const WebRequest::AbortWhenLeft abort(request);
  co_await request;

  constexpr int kUnauthorised = 401;
  // Dropping both tokens makes the next request sign in anew. This request is not repeated and
  // returns the 401 as an error.
  if (request->status == kUnauthorised) {
    developerTokenData.reset();
    userTokenData.reset();
    if (musicKitSetup.DeveloperTokenRefused) musicKitSetup.DeveloperTokenRefused();
  }
  // 404 counts as an answer, so that Parse can report NotFound instead of an error. The transport
  // result is tested too, because an answer that breaks off may already have status 200.
  const bool isAnswer =
      request->result != RequestResult::TransportError && (request->status / 100 == 2 || request->status == kNotFound);
  if (!isAnswer) {
    const std::string error = request->error.empty() ? Concat("HTTP status ", request->status) : request->error;
    Log(Concat("MusicKitAPI:", description, " - error:"), error);
    co_return Answer{{"NetworkError:" + error}};
  }
  co_return Answer{{}, request->status, {request->body.begin(), request->body.end()}};
}

template <class T> MusicKitRequestResult<T> IMusicKitAPI::Parse(Answer answer) {
  using Result = MusicKitRequestResult<T>;
  if (!answer.Success()) return Result::CreateError(answer.Error);
  // A 2xx answer without a body is a success with no data, so ReadResponse is not asked to read
  // it.
  const bool isEmptySuccess = answer.body.empty() && answer.status / 100 == 2;
  std::string whyNot;
  std::optional<Response<T>> response = isEmptySuccess ? Response<T>() : ReadResponse<T>(answer.body, &whyNot);
  if (!response) {
    std::string shown = answer.body.empty() ? "<NOTHING IN RESPONSE>" : answer.body;
    // An answer may have up to 8 MiB, so the log gets only its beginning.
    if (shown.size() > kMostLoggedLetters) shown = shown.substr(0, kMostLoggedLetters) + "...";
    HideSecrets(shown);
    Logger::InfoCh(kMusicKitChannel, MusicKitAPI::AppleMusicErrorParsingResponse,
                   "Error Parsing musicKit response for json:", shown, " Exception:", whyNot);
    return Result::CreateError("Error parsing response");
  }
  response->jsonResult = std::move(answer.body);
  Result result = Result::CreateSuccess(std::move(*response));
  // The result is a success as well, so callers that need the thing to exist have to check
  // NotFound themselves.
  result.NotFound = answer.status == kNotFound;
  return result;
}

template <class T>
Task<MusicKitRequestResult<T>> IMusicKitAPI::CallMusicKitAPI(std::string path, std::string description) {
  Answer answer = co_await Get(path, description);
  co_return Parse<T>(std::move(answer));
}

// The template's body is in this file, so other files, such as MusicKitAPITest.cpp with Song, link
// to these instantiations. A new type needs its own line.
template Task<MusicKitRequestResult<Storefront>> IMusicKitAPI::CallMusicKitAPI(std::string, std::string);
template Task<MusicKitRequestResult<Playlist>> IMusicKitAPI::CallMusicKitAPI(std::string, std::string);
template Task<MusicKitRequestResult<Track>> IMusicKitAPI::CallMusicKitAPI(std::string, std::string);
template Task<MusicKitRequestResult<Song>> IMusicKitAPI::CallMusicKitAPI(std::string, std::string);

template <class T>
Task<MusicKitRequestResult<T>> MusicKitAPI::CallMusicKitPostAPI(
    std::string path, std::string json, std::string description) {
  Answer answer = co_await Send(path, json, description);
  co_return Parse<T>(std::move(answer));
}

Task<MusicKitRequestResult<Storefront>> MusicKitAPI::GetStorefronts() {
  return CallMusicKitAPI<Storefront>("/v1/storefronts", "GetStoreFront");
}

Task<MusicKitRequestResult<Storefront>> MusicKitAPI::GetStorefront() {
  return CallMusicKitAPI<Storefront>("/v1/me/storefront", "GetStoreFront");
}

Task<MusicKitRequestResult<Playlist>> MusicKitAPI::GetPlaylists() {
  return CallMusicKitAPI<Playlist>("/v1/me/library/playlists", "GetPlaylists");
}

Task<MusicKitRequestResult<Song>> MusicKitAPI::GetSongByISRC(std::string storefrontId, std::string isrc) {
  if (!MusicKitUtils::IsPlainId(storefrontId))
    co_return MusicKitRequestResult<Song>::CreateError("No storefront: " + storefrontId);
  co_return co_await CallMusicKitAPI<Song>(
      Concat("/v1/catalog/", PercentEncoded(storefrontId), "/songs?filter[isrc]=", PercentEncoded(isrc)),
      "GetSongByISRC");
}

Task<MusicKitRequestResult<Playlist>> MusicKitAPI::CreatePlaylist(std::string name, std::string description) {
  // The request takes the description before the name, the reverse of this method's parameters.
  return CallMusicKitPostAPI<Playlist>(
      "/v1/me/library/playlists", ToJson(LibraryPlaylistCreationRequest{{description, name}}), "CreatePlaylist");
}

Task<MusicKitResult> MusicKitAPI::AddTrackToPlaylist(std::string trackId, std::string playlistId) {
  if (!MusicKitUtils::IsPlainId(playlistId)) co_return MusicKitResult{"No playlist: " + playlistId};
  const auto added = co_await CallMusicKitPostAPI<Track>(
      Concat("/v1/me/library/playlists/", PercentEncoded(playlistId), "/tracks"),
      ToJson(LibraryPlaylistTracksRequest{{{trackId, "songs"}}}), "AddTrackToPlaylist");
  // Parse makes a 404 a success, but here it means that nothing was added.
  if (added.NotFound) co_return MusicKitResult{"No such playlist or song"};
  co_return added;
}

// ---- Playlists with all tracks

Task<MusicKitRequestResult<Playlist>> MusicKitAPI::GetSinglePlaylist(std::string playlistId) {
  // IsPlainId refuses an empty id and "..", which encoding would leave as they are and which would
  // change the path. An id like "../../catalog" passes, but is sent as ..%2F..%2Fcatalog and so
  // stays one part of the path.
  if (!MusicKitUtils::IsPlainId(playlistId)) co_return MusicKitRequestResult<Playlist>{.NotFound = true};
  co_return co_await CallMusicKitAPI<Playlist>(
      WithTracksIncluded(Concat("/v1/me/library/playlists/", PercentEncoded(playlistId))), "GetPlaylist");
}

// Returns all tracks or an error, because missing tracks would be added to the playlist again.
Task<MusicKitRequestResult<Playlist>> MusicKitAPI::GetPlaylist(std::string playlistId) {
  using Result = MusicKitRequestResult<Playlist>;
  Result result = co_await GetSinglePlaylist(playlistId);
  // This pointer and the reference to the tracks lead into result, so appending fills the object
  // returned at the end; result must not be moved before that.
  Playlist* playlist = result.SingleResult();
  if (!playlist || !playlist->relationships || !playlist->relationships->tracks) co_return result;
  std::vector<Track>& tracks = playlist->relationships->tracks->data;
  const auto& meta = playlist->relationships->tracks->meta;
  // A total of 54 reserves 54; a total of 25,000 reserves 10,000, and the vector grows from there.
  tracks.reserve(
      // Limited, because copying a long list would take as long as a frame.
      std::clamp(meta ? meta->total : 0, 0, kMostReservedTracks));
  std::string next = playlist->relationships->tracks->next;
  std::vector<std::string> seen;
  while (!next.empty()) {
    // A page that links to itself is asked for once: /v1/again goes into seen, and the second time
    // count finds it.
    if (!IsOwnPath(next) || std::ranges::count(seen, next) > 0 || std::ssize(seen) == kMostPages)
      co_return Result::CreateError("The playlist's pages have no end");
    seen.push_back(next);
    auto page = co_await CallMusicKitAPI<Track>(WithTracksIncluded(next), "GetPlaylistNextTracks");
    if (!page.Success()) co_return Result::CreateError(page.Error);
    next = page.Response->next;
    // An empty page is accepted only at the end of the list, not with another page after it.
    if (!page.HasResults() && !next.empty()) co_return Result::CreateError("A page of the playlist is empty");
    Log("Success getting next tracks. NumTracks:", page.Response->data.size(),
        next.empty() ? " FINAL BATCH" : " MORE TO COME");
    std::ranges::move(page.Response->data, std::back_inserter(tracks));
  }
  co_return result;
}

}  // namespace lumaro::musickit
