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

// Lists the current songs of a totaliser event, and the time until they are replaced. The player can replace them
// earlier. States: "hasSongs", "noSongs", "eventComplete".
class TotaliserEvent_SongListElement final : public Component {
 public:
  void Setup(logic::LiveOpsTotaliserEvent& event);
  void RefreshElements(bool paidToRefresh = false);

  // The song that the player has just played stays at the top until its rewards have been animated.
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
  Ref<FlowMultiToggle> state;  // can be null
  Ref<TotaliserEvent_SongElement> itemPrefab;
  Ref<TimeElement> refreshTime;  // can be null
  Ref<UIButton> payToRefreshBtn;
  Ref<CostElement> payToRefreshCost;  // can be null
  std::string refreshSongsAudio;      // an event name of the sound banks, played when the player has replaced the songs
  LocalPrefabPool<TotaliserEvent_SongElement> songs;
  Ref<TotaliserEvent_SongElement> lastPlayedSongElement;
  Ref<logic::LiveOpsTotaliserEvent> totaliserEvent;

 public:
  using Self = TotaliserEvent_SongListElement;
  using Authored = Fields<Component, &Self::state, &Self::itemPrefab, &Self::refreshTime, &Self::payToRefreshBtn,
                          &Self::payToRefreshCost, &Self::refreshSongsAudio>;
};

}  // namespace lumaro
