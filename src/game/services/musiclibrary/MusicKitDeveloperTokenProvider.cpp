/*
 * Answers from the stored token while it is valid. Otherwise, the first caller sends a request,
 * and later ones wait for the same Completion.
 */
#include "game/services/musiclibrary/MusicKitDeveloperTokenProvider.h"

#include "game/services/musiclibrary/MusicKitTokenCommands.h"

namespace lumaro::musickit {

Task<MusicKitTokenData> MusicKitDeveloperTokenProvider::RequestDeveloperToken() {
  if (MusicKitUtils::IsTokenValid(developerTokenData, vexorTime->ExecutionTimestamp())) co_return *developerTokenData;
  const bool isFirst = !request;
  if (isFirst) request.emplace();
  // A copy, because the answer empties `request`.
  const Completion<MusicKitTokenData> answered = *request;
  if (isFirst)
    developerTokenDispatcher->Dispatch({{this, &MusicKitDeveloperTokenProvider::GetMusicKitDeveloperTokenComplete}});
  co_return co_await answered;
}

void MusicKitDeveloperTokenProvider::GetMusicKitDeveloperTokenComplete(
    const Ptr<vantor::commands::GetMusicKitDeveloperToken_Resp>& response) {
  developerTokenData = {response->developerToken, response->expiry()};
  // `request` is emptied before Set, so a caller that asks again from there does not join the
  // finished request.
  if (auto answered = std::exchange(request, {})) answered->Set(*developerTokenData);
}

}  // namespace lumaro::musickit
