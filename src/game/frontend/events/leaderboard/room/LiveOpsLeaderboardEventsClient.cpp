#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"

#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/leaderboards/brags/EmojiSelectorDialog.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/Lang.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/liveevents/EventCommands.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/vantor.commands/events.h"

namespace lumaro {

using EventsClient = LiveOpsLeaderboardEventsClient;

void EventsClient::OnInjected() {
  userScoreChangedEvt->Add({this, [this](const logic::ShowdownUserScoreChangedEvent& changed) {
                              GetDataProvider(*changed.Game).OnUserScoreChanged();
                            }});
}

LiveOpsLeaderboardEventDataProvider& EventsClient::GetDataProvider(logic::LiveOpsLeaderboardEvent& game) {
  for (const auto& [event, provider] : dataProviders)
    if (event == &game) return *provider;
  return *dataProviders.emplace_back(&game, container->Create<LiveOpsLeaderboardEventDataProvider>(&game)).second;
}

void EventsClient::JoinLeaderboard(logic::LiveOpsLeaderboardEvent& game, config::BeatmapTemplate& beatmap) {
  if (GetDataProvider(game).IsJoining || !connection->CanAskServer()) return;
  GetDataProvider(game).IsJoining = true;
  auto join = NewCommand<vantor::commands::JoinShowdown_VexorRpcReq>(game);
  join->set_beatmap(&beatmap);
  vexorClient->Request(
      join,
      {this, [this, event = Ref<logic::LiveOpsLeaderboardEvent>(&game)](const logic::VexorResponseResult& result) {
         LiveOpsLeaderboardEventDataProvider& room = GetDataProvider(*event);
         room.IsJoining = false;
         const auto* joined = As<vantor::commands::JoinShowdown_VexorRpcResp>(result.Response.get());
         if (joined && joined->data) room.OnShowdownDataLoaded(joined->data);
         event->DispatchStateChanged();
       }});
}

void EventsClient::ShowEmoteSelection(logic::LiveOpsLeaderboardEvent& game) {
  const Ptr<config::BeatmapTemplate> song = game.Data().leaderboardBeatmap();
  if (!song) return;
  const auto send =
      [this, event = Ref<logic::LiveOpsLeaderboardEvent>(&game)](Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate> emote) {
        if (emote && event->InAnActiveLeaderboard()) SendEmote(*event, *emote);
      };
  // The content of an older server names no dialog for contests.
  assets::EngineAsset* dialog = game.Settings().selectEmoteDialog();
  if (!dialog) dialog = gameConfig->UIConfig->Screens->EmojiSelectorDialog();
  engineFactory->InstantiateUIDialog<EmojiSelectorDialog>(
      dialog, {this, [this, song, send](EmojiSelectorDialog* picker) {
                 if (!picker) return;
                 picker->SetDestroyOnTransitionOut(true);
                 picker->Setup(Lang::Tran("brag-to-all"), *song, {this, send});
                 picker->Enter();
               }});
}

void EventsClient::SendEmote(logic::LiveOpsLeaderboardEvent& game,
                             const liveopsemojiconfig::LiveOpsEmojiTemplate& emote) {
  auto setStatus = NewCommand<vantor::commands::SetStatusForLeaderboardEvent_VexorAudit>(game);
  setStatus->status = New<vantor::commands::ShowdownPlayerStatus>(setStatus->Root());
  setStatus->status->emote_id = emote.id;
  setStatus->status->set_emotedTime(vantorTime->TimestampWithoutCheatTime());
  vexorClient->Execute(setStatus);
  gameService->Flush();  // sends the emoji to the other players at once
  GetDataProvider(game).OnPlayerStatus(socialPlayers->User().Clide, setStatus->status);
}

}  // namespace lumaro
