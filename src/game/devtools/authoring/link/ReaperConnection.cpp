/*
 * Passes on what the service has received, once per Update: text goes to the instruction cache,
 * and changes of the connection go to the signal's listeners. The last state is kept so that
 * GetReaperConnectionState can describe it at any time.
 */
#include "game/devtools/authoring/link/ReaperConnection.h"

#include "engine/app/Application.h"
#include "game/devtools/authoring/link/ReaperInstructionCache.h"
#include "game/devtools/authoring/link/ReaperService.h"

namespace lumaro {

using LinkState = ReaperServiceState::StateType;

void ReaperConnection::Update() {
  if (const std::string text = reaperService->TakeText(); !text.empty()) reaperInstructionCache->Cache(text);
  // Several changes may have queued up since the last update; each is reported, in the order that
  // Next gives them.
  while (const std::optional<LinkState> next = reaperService->ConnectionState().Next())
    ReaperConnectionStateChange(*next);
}

void ReaperConnection::ReaperConnectionStateChange(LinkState newState) {
  Logger::Log(Concat("REAPER SERVICE State Change ", EnumName(newState)));
  // Must be set before the dispatch, which builds its argument from state.
  state = newState;
  connectionStateChangedSignal->Dispatch(GetReaperConnectionState());
  if (state == LinkState::LostConnection) Application::Quit();
}

ReaperConnectionState ReaperConnection::GetReaperConnectionState() const {
  switch (state) {
    case LinkState::WaitingForConnection: return {state, "Waiting for connection"};
    case LinkState::Connected:
      return {state, Concat("Connected ", reaperService->ForeignHost(), ":", reaperService->Port())};
    case LinkState::LostConnection: return {state, "Lost connection to Reaper"};
    default: return {state, "NOT CONNECTED"};
  }
}

void ReaperConnection::OnDiDestroyed() { ReaperConnectionStateChange(LinkState::NotConnected); }

}  // namespace lumaro
