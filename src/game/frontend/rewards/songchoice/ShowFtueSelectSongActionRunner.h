#pragma once
#include "game/services/actions/BaseActionRunner.h"
#include "logic/Systems.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

class EngineFactory;
class LoadingScreenController;
class VantorAudioState;
struct FtueTriggerEvent;

// Lets a new player choose the first song. It starts behind the loading screen. Another action then starts the song.
class ShowFtueSelectSongActionRunner final : public BaseActionRunner<config::ShowFtueSelectSongAction> {
  using Beatmaps = std::vector<Ptr<config::BeatmapTemplate>>;

  // The chosen song takes the place of what the caller wanted to show.
  void PrepareFor(ActionRequest& request) override { request.Output_ShouldCancelNormalFlow = true; }
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;
  Task<> LetTutorialSpeak();
  Beatmaps Candidates() const;
  Task<Ptr<config::BeatmapTemplate>> AskPlayer(Beatmaps candidates);
  void Remember(config::BeatmapTemplate& choice);

  Inject<EngineFactory> engineFactory;
  Inject<EventBus> eventBus;
  Inject<LoadingScreenController> loadingScreen;
  Inject<VantorAudioState> audioState;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::VexorLegacyClient> client;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
};

}  // namespace lumaro
