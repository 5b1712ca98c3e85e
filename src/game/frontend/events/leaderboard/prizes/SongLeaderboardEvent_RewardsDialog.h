#pragma once
#include "game/frontend/events/EventDialog.h"
#include "game/frontend/shop/songs/ShopSongListSongElement.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/rewards.fwd.h"

namespace lumaro {

namespace logic {
class LiveOpsLeaderboardEvent;
class TieredGachasSystem;
}  // namespace logic
class AppMusicSelector;
class EngineFactory;
class FlowMultiToggle;
class LiveOpsLeaderboardEventsFrontEnd;
class RewardElement;
class RewardElementTexts;
class SongDownloadProgressElement;
class SongLeaderboardEvent_RewardsCycleUi;
class SwayText;
class UIButton;

// One prize in the list. A tap plays a song, or explains another prize. States: "claimed", "Playing".
class SongLeaderboardEvent_RewardSlot final : public Component {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game, const Ptr<config::BaseRewardTemplate>& prize,
             Ref<IShopSongListElementProvider> provider);
  void UpdatePlayingState();

  void OnInjected() override;

 private:
  config::BeatmapTemplate* BeatmapFromReward() const;

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<LiveOpsLeaderboardEventsFrontEnd> frontEnd;
  Inject<RewardElementTexts> rewardElementTexts;
  Ref<RewardElement> rewardElement;
  Ref<FlowMultiToggle> state;
  Ref<SwayText> typeTxt;
  Ref<UIButton> previewButton;
  Ref<SongDownloadProgressElement> downloadProgress;
  Ref<logic::LiveOpsLeaderboardEvent> leaderboardEvent;
  Ref<IShopSongListElementProvider> songListProvider;
  Ptr<config::BaseRewardTemplate> reward;

 public:
  using Self = SongLeaderboardEvent_RewardSlot;
  using Authored = Fields<Component, &Self::rewardElement, &Self::state, &Self::typeTxt, &Self::previewButton,
                          &Self::downloadProgress>;
};

// Lists the prizes of one tier, and the chance to win one of them. Tier 0 contains the prizes that can be won only
// once.
class SongLeaderboardEvent_RewardsSection final : public Component {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game, const std::vector<config::BaseRewardTemplate*>& prizes,
             int tierIndex, int percent, const Ref<IShopSongListElementProvider>& provider);
  void UpdatePlayingState();

 private:
  Inject<EngineFactory> engineFactory;
  Ref<SwayText> subTitleTxt;
  Ref<FlowMultiToggle> state;  // "uniqueTier": the first tier; can be null
  Ref<SongLeaderboardEvent_RewardSlot> slotPrefab;
  std::vector<Ref<SongLeaderboardEvent_RewardSlot>> slots;

 public:
  using Self = SongLeaderboardEvent_RewardsSection;
  using Authored = Fields<Component, &Self::subTitleTxt, &Self::state, &Self::slotPrefab>;
};

// Lists the prizes on the wheel, grouped by tier.
class SongLeaderboardEvent_RewardsDialog final : public EventDialog, public IShopSongListElementProvider {
 public:
  void Setup(logic::LiveOpsLeaderboardEvent& game);

  static void WriteCollectedCount(SwayText& text, const logic::LiveOpsLeaderboardEvent& game);
  static void ShowUniques(SongLeaderboardEvent_RewardsCycleUi& cycle, const Ref<logic::LiveOpsLeaderboardEvent>& game);

  void SongPreviewClicked(config::BeatmapTemplate& beatmap) override;
  config::BeatmapTemplate* GetCurrentBeatmapPlaying() const override;

 protected:
  Task<> TransitionOut() override;

 private:
  bool IsOutOfTime() const override { return false; }  // the last tickets can be used after the event

  Inject<AppMusicSelector> appMusicSelector;
  Inject<logic::TieredGachasSystem> tieredGachas;
  Ref<SongLeaderboardEvent_RewardsSection> sectionPrefab;
  Ref<SwayText> uniquesCollectedTxt;
  Ref<SongLeaderboardEvent_RewardsCycleUi> rewardsCycleUi;
  std::vector<Ref<SongLeaderboardEvent_RewardsSection>> sections;
  Ptr<config::BeatmapTemplate> playingBeatmap;

 public:
  using Self = SongLeaderboardEvent_RewardsDialog;
  using Authored = Fields<EventDialog, &Self::sectionPrefab, &Self::uniquesCollectedTxt, &Self::rewardsCycleUi>;
};

}  // namespace lumaro
