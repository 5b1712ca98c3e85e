/*
 * Fetches two kinds of music service token and hands each to the callback of the event that asked
 * for it. A developer token comes from the game server or, in a debug build with the setting on,
 * from a local server. Its answers, including the empty one after a timeout, all pass through
 * Answer, which empties the stored callback. The extension's token has no timer, and its callback
 * runs from HandleResponse.
 */
#include "game/services/musiclibrary/MusicKitTokenCommands.h"

#include "engine/app/WebRequest.h"
#include "game/config/AppConfig.h"
#include "game/services/musiclibrary/MusicKitAddresses.h"
#include "game/services/musiclibrary/MusicKitLog.h"

namespace lumaro::musickit {

static constexpr const char* kMockedToken = "mocked-token";
static constexpr float kServersPatience = 20;  // seconds
static constexpr std::string_view kBlanks = " \t\r\n";
static constexpr std::uint64_t kLongestToken = 16 * 1024;

void GetMusicKitDeveloperToken_Command::Execute(const GetMusicKitDeveloperTokenEvent& asked) {
  event = asked;
  // The build is tested first, so other builds do not even read the developer setting.
  if (AppConfig::DEBUG() && developerSettings->Debug_MusicKitLocalDeveloperTokenServerLocal.Value()) {
    coroutine->StartCoroutine(GetDeveloperTokenFromLocalServer(MusicKitAddresses::TokenServer(*gameConfig)));
    return;
  }
  auto request = New<commands::GetMusicKitDeveloperToken_Req>();
  request->bundleId = AppConfig::APP_BUNDLE_ID();
  SendRequest(request);
  // The timer is not cancelled when the server answers. It then finds the callback already taken
  // and does nothing.
  coroutine->StartCoroutine(GiveUpLater());
}

void GetMusicKitDeveloperToken_Command::PopulateMocked(
    const commands::GetMusicKitDeveloperToken_Req&, commands::GetMusicKitDeveloperToken_Resp& resp) {
  resp.developerToken = kMockedToken;
  resp.set_expiry(vexorTime->ExecutionTimestamp() + TimeSpan::FromMinutes(30));
}

Task<> GetMusicKitDeveloperToken_Command::GiveUpLater() {
  co_await Wait(kServersPatience);
  AnswerWith("");
}

// Only a developer's build uses this. It requires https, except on this machine.
Task<> GetMusicKitDeveloperToken_Command::GetDeveloperTokenFromLocalServer(std::string url) {
  Logger::LogCh(kMusicKitChannel, "MusicKitAPI:GetDeveloperTokenFromLocalServer - url:", url);
  const Ref<WebRequest> answer = WebRequest::Send(url, {.maximumBytes = kLongestToken, .followsRedirects = false});
  const WebRequest::AbortWhenLeft abort(answer);
  co_await answer;
  // Any status from 200 to 299 passes, as 204 / 100 is 2. Redirects are not followed, so a 302
  // counts as an error here.
  if (answer->result != RequestResult::Success || answer->status / 100 != 2) {
    Logger::LogCh(
        kMusicKitChannel, "MusicKitAPI:GetDeveloperTokenFromLocalServer - error:", answer->status, answer->error);
    AnswerWith("");
    co_return;
  }
  const std::string text(answer->body.begin(), answer->body.end());
  // Trims the text: " abc\n" gives begin 1 and length 3 + 1 - 1 = 3. For blank text, begin is the
  // size, and npos + 1 wraps to 0, so the result is empty.
  const std::size_t begin = std::min(text.find_first_not_of(kBlanks), text.size());
  const std::string token = text.substr(begin, text.find_last_not_of(kBlanks) + 1 - begin);
  // The log says whether a token came, but does not reveal it.
  Logger::LogCh(
      kMusicKitChannel, "MusicKitAPI:GetDeveloperTokenFromLocalServer - response:", token.empty() ? "none" : "***");
  AnswerWith(token);
}

void GetMusicKitDeveloperToken_Command::AnswerWith(std::string token) {
  auto response = New<commands::GetMusicKitDeveloperToken_Resp>();
  response->developerToken = std::move(token);
  // The empty token of a failure gets the same expiry of 10 minutes as a real one.
  response->set_expiry(vexorTime->ExecutionTimestamp() + TimeSpan::FromMinutes(10));
  Answer(response);
}

// Only the first answer counts.
void GetMusicKitDeveloperToken_Command::Answer(const Ptr<commands::GetMusicKitDeveloperToken_Resp>& response) {
  // The callback is taken out before it runs, so a later answer finds none, and a new request made
  // inside the callback is not erased.
  if (const auto callback = std::exchange(event.ResultCallback, {})) callback(response);
}

void GetMusicKitExtensionCodeAuthentication_Command::Execute(const GetMusicKitExtensionCodeAuthenticationEvent& asked) {
  event = asked;
  SendRequest(New<commands::GetMusicKitAuthentication_Req>());
}

void GetMusicKitExtensionCodeAuthentication_Command::PopulateMocked(
    const commands::GetMusicKitAuthentication_Req&, commands::GetMusicKitAuthentication_Resp& resp) {
  resp.token = kMockedToken;
  resp.set_date(vexorTime->ExecutionTimestamp() + TimeSpan::FromMinutes(30));
}

void GetMusicKitExtensionCodeAuthentication_Command::HandleResponse(const commands::GetMusicKitAuthentication_Resp&) {
  // The callback needs the shared pointer, so it gets Response instead of the reference passed in.
  if (event.ResultCallback) event.ResultCallback(Response);
}

}  // namespace lumaro::musickit
