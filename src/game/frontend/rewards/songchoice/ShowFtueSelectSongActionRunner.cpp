/*
 * Runs the step in which a new player gets a first song. RunAction lets the tutorial act first,
 * then collects candidate songs, asks the player if there is more than one, and stores the answer
 * through two commands. The loading screen is shared by these steps: each hides it only if it is
 * still showing, because an earlier step may have done so already. Every wait is a suspension
 * point, so objects such as the screen are checked again afterwards.
 */
#include "game/frontend/rewards/songchoice/ShowFtueSelectSongActionRunner.h"

#include "engine/audio/SoundBank.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/navigation/MainMenuModel.h"
#include "game/frontend/rewards/songchoice/FtueSelectSongScreen.h"
#include "game/rhythmgame/soundscape/VantorAudioState.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro {

using Runner = ShowFtueSelectSongActionRunner;
using Song = Ptr<config::BeatmapTemplate>;

static constexpr int kNoBeatmapsToShow = 1704;

Task<> Runner::RunAction(Ptr<Action>, Ref<ActionRequest>) {
  loadingScreen->SetProgress(0.5f);
  audioState->LoadingEnd();
  audioState->AppFrontendBegin();
  eventBus->Fire(MainMenuControllerStateChangedEvent{MainMenuState::FtueOpener});
  co_await LetTutorialSpeak();
  const Beatmaps candidates = Candidates();
  // Past this point the list has at least one song, which the calls to front() here and in
  // AskPlayer rely on.
  if (candidates.empty())
    co_return Logger::Error(
        kNoBeatmapsToShow, "We have no beatmaps to show ShowFtueSelectSongAction. the player is stuck.");
  Song choice = candidates.front();
  // A single candidate is taken without a screen, so AskPlayer and its wait for the loading screen
  // are skipped.
  if (candidates.size() > 1) choice = co_await AskPlayer(candidates);
  Remember(*choice);

  audioState->AppFrontendEnd();
}

Task<> Runner::LetTutorialSpeak() {
  const FtueTriggerEvent event(FtueTriggerEventType::OnBeforeFtueSongSelect, /*requiresOutputResult=*/true);
  ftueTrigger->Dispatch(event);
  // A coroutine that is already done right after the dispatch means that no listener has anything
  // to perform. The loading screen then stays up for the next step to hide.
  const bool hasActions = !event.ResultOutput->ActionCoroutine().Done();
  if (hasActions) {
    Logger::Log("hasFTUETriggerActionToPerform so hiding the loading screen");
    co_await Wait(1);
  }
  loadingScreen->SetProgress(1);
  if (!hasActions) co_return;
  // The loading screen must be gone before the tutorial's actions are awaited, or they would play
  // out behind it.
  if (loadingScreen->Showing()) co_await loadingScreen->HideCoroutine();
  co_await event.ResultOutput->ActionCoroutine();
}

// Returns the tutorial songs that the player has. If there are none, returns all playable songs. Those that fit the
// player's taste come first, as in the campaign.
Runner::Beatmaps Runner::Candidates() const {
  Beatmaps playable, tutorials;
  for (const auto& song : userBeatmaps->Songs()) {
    if (!campaignSongs->IsUserPlayable(song.template_())) continue;
    playable.push_back(song.template_());
    if (logic::IsTutorial(song.template_())) tutorials.push_back(song.template_());
  }
  // Tutorial songs replace the playable ones altogether. With 5 playable songs of which 2 are
  // tutorials, the player sees 2.
  Beatmaps& candidates = tutorials.empty() ? playable : tutorials;
  const auto place = [this](const Song& song) {
    const int index = campaignSongs->FindIndexInCampaign(song.get());
    // A song outside the campaign has a negative index and would sort first, so it gets the
    // largest value instead. Indices 4, -1 and 2 give the order 2, 4, -1.
    return index < 0 ? std::numeric_limits<int>::max() : index;
  };
  // The sort is stable, so songs with the same place, such as all those outside the campaign, keep
  // the order in which the player's songs list them.
  SortStable(candidates, [place](const Song& a, const Song& b) { return place(a) <=> place(b); });
  return candidates;
}

Task<Song> Runner::AskPlayer(Beatmaps candidates) {
  co_await loadingScreen->WaitForLoadingScreenLoadComplete();
  Completion<Ref<FtueSelectSongScreen>> made;
  // The screen arrives through a callback, so the completion turns it into something the coroutine
  // can await. The callback sets its own copy, which shares its state with the one awaited below.
  engineFactory->InstantiateUIScreen<FtueSelectSongScreen>(
      gameConfig->UIConfig->Screens->FtueSelectSongScreen(), engineFactory->GetLayer(ScreenLayer::Dialog),
      {this, [made](FtueSelectSongScreen* screen) mutable { made.Set(screen); }});
  const Ref<FtueSelectSongScreen> screen = co_await made;
  // If the screen could not be made, the first candidate is used so that the player can still go
  // on.
  if (!screen) co_return candidates.front();
  Completion<Song> chosen;
  screen->Setup(candidates, {this, [chosen](Song song) mutable { chosen.Set(song); }});
  // In marketing builds the screen can close by itself, without a choice.
  screen->OnScreenClose.Add({this, [chosen, first = candidates.front()](UIScreen*) mutable {
                               // Closing after a confirmed choice also gets here, so an answer
                               // that is already set must not be replaced by the first song.
                               if (!chosen.Done()) chosen.Set(first);
                             }});
  screen->Enter();
  if (loadingScreen->Showing()) co_await loadingScreen->HideCoroutine();
  const Song choice = co_await chosen;
  // The screen may have closed and been destroyed during the wait, which is why the reference is
  // tested again.
  if (screen && screen->CanClose()) screen->Close();
  co_return choice;
}

// Stores the song both as the current selection and as the starter song. The selection is executed
// first.
void Runner::Remember(config::BeatmapTemplate& choice) {
  auto selected = New<vantor::commands::SetSelectedSong_VexorAudit>(gameConfig->Root());
  selected->set_song(&choice);
  selected->songSelectionSourceType = vantor::model::SongSelectSourceType::SongCollection;
  client->Execute(selected);
  auto starter = New<vantor::commands::SelectFtueStarterSong_VexorAudit>(gameConfig->Root());
  starter->set_Beatmap(&choice);
  client->Execute(starter);
}

}  // namespace lumaro
