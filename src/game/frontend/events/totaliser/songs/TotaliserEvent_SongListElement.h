#pragma once
#include "engine/scene/Component.h"
#include "game/frontend/events/totaliser/songs/TotaliserEvent_SongElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

namespace logic {
class LiveOpsTotaliserEvent;
}
class CostElement;
class EngineFactory;
class FlowMultiToggle;
class NoxAudio;
class ScreenManager;
class TimeElement;
class UIButton;

// The songs that a totaliser offers now, when there will be others, and the way to have those at once.
// States: "hasSongs", "noSongs", "eventComplete".
class TotaliserEvent_SongListElement final : public Component {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event);
  void RefreshElements(bool paidToRefresh = false);

  // The song that has just been played stays on top until its winnings have left it.
  void AddLastPlayedSong(const config::BeatmapTemplate& beatmap);
  const Ref<TotaliserEvent_SongElement>& LastPlayedSongElement() const { return lastPlayedSongElement; }
  Task<> AnimateOutLastPlayedSong();

  void OnInjected() override;

 private:
  void ShowRefreshPrice();
  void UpdateToggles();
  Task<> OfferRefresh();

  Inject<config::GameConfig> gameConfig;
  Inject<EngineFactory> engineFactory;
  Inject<ICoroutineRunner> runner;
  Inject<NoxAudio> noxAudio;
  Inject<ScreenManager> screenManager;
  Ref<FlowMultiToggle> state;
  Ref<TotaliserEvent_SongElement> itemPrefab;
  Ref<TimeElement> refreshTime;
  Ref<UIButton> payToRefreshBtn;
  Ref<CostElement> payToRefreshCost;
  std::string refreshSongsAudio;  // of the sound banks: after a refresh that the player has asked for
  LocalPrefabPool<TotaliserEvent_SongElement> songs;
  Ref<TotaliserEvent_SongElement> lastPlayedSongElement;
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;

 public:
  using Self = TotaliserEvent_SongListElement;
  using Authored = Fields<Component, &Self::state, &Self::itemPrefab, &Self::refreshTime, &Self::payToRefreshBtn,
                          &Self::payToRefreshCost, &Self::refreshSongsAudio>;
};

}  // namespace lumaro
