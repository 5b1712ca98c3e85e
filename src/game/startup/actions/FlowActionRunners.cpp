#include "game/startup/actions/FlowActionRunners.h"

#include "engine/input/TouchDevice.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/attribution/ExternalAppEventDispatcher.h"
#include "game/ui/input/InteractionLock.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/requirements/Requirements.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/vantor.commands/shop.h"

namespace lumaro {

Task<> ConditionalActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  if (requirements->IsRequirementsMet(action->requirement()))
    co_await actionsSystem->Run(ActionRequest::FromActions(action->actions));
}

Task<> WaitActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  InteractionLock lock;
  if (action->lockInteraction) lock = InteractionLock(*eventBus, "WaitActionRunner");
  co_await Wait(action->waitSeconds);
}

Task<> GoToRhythmGameActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  config::BeatmapTemplate* beatmap = action->song() ? action->song() : frontendState->SelectedBeatmap();
  if (!beatmap) throw InvalidOperationError("GoToRhythmGameAction names no song, and the player has chosen none");
  if (appMusicSelector) appMusicSelector->SetSongFromFtue(beatmap->Song());
  auto* otherNotes = campaigns->GetCurrentCampaign() ? gameConfig->Gameplay->activeBeatmapOverride() : nullptr;
  Ref<logic::GameSetup> setup = logic::GameSetup::CreateSimple(beatmap, otherNotes, featureFlags.get());
  setup->BeatmapTO = userBeatmaps->GetOwnedBeatmap(beatmap);
  setup->SongSelectSource = vantor::model::SongSelectSourceType::SongCollection;
  setup->HideExitDuringIntro = true;
  // With a mouse the player cannot hold the two notes of the intro.
  if (!TouchDevice::IsTouchedByFingers()) setup->Behaviour = logic::GameSetup::GameBehaviour::AutoStart;
  gotoRhythmGame->Dispatch({setup, eGotoRhythmGameType::MainMenuToGame});
  return {};
}

Task<> DispatchExternalEventActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  Logger::Info(Concat("Dispatching Appsflyer event ", action->eventName));
  externalEvents->DispatchEvent(action->eventName, action->eventCanOnlyFireOnce);
  co_await NextFrame();
}

Task<> RefreshShopSystemActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  client->Execute(New<vantor::commands::ShopSystemRefresh_VexorAudit>(action->Root()));
  return {};
}

}  // namespace lumaro
