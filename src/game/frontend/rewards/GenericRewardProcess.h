#pragma once
#include "engine/scene/RectTransform.h"
#include "game/app/events/RecordBoxEvents.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "model/vantor.model/transactions.h"

namespace lumaro {

class CampaignGachaBoxOpener;
class CurrencyCollector;
class FeaturedSongOpener;
class GachaBoxOpener;
class GameCanvas;
class PlaySongScreenController;
class PostTransitionPopups;
class RewardGround;
class ScreenManager;
class TransactionStepRewarderHelper;
namespace logic {
class GachaBoxSystem;
class LikeSongsToOpenWishlistTransactionStep;
class SongAddedTransactionStep;
}  // namespace logic

struct GenericRewardProcessSetup {
  enum class LocationForRewardingType { Untracked, RewardWheel };

  Ref<logic::Transaction> Transaction{};  // null: nothing is shown
  Callback<> OnComplete{};
  bool HandleCurrencyRewardAsPopup = false;  // false: currencies fly into the currency bar first
  bool HandleHardGateRewardAtStart = false;  // false: hard gate passes are shown last
  Ref<RectTransform> CurrencySourceTransform{};
  Ref<RectTransform> OverridingParentTransform{};    // the parent of the wishlist song list; null: its default place
  std::vector<Type> TransactionStepTypesToIgnore{};  // these stay unseen, unless they have their own presentation
  LocationForRewardingType LocationForRewarding = LocationForRewardingType::Untracked;

  PostOpenRecordBoxDestinationType PostOpenRecordBoxDestination() const;
};

// Presents everything in a transaction to the player, step by step, and marks the steps as seen. All features that give
// rewards use it.
//   co_await rewardProcess->ShowRewardsProcess({.Transaction = granted, .CurrencySourceTransform = button});
class GenericRewardProcess final : public Object {
 public:
  using Setup = GenericRewardProcessSetup;

  GenericRewardProcess();

  Task<> ShowRewardsProcess(Setup setup);
  Task<> ShowRewardProcess(Ref<logic::TransactionStep> step, Setup setup);
  Task<> ShowUnseenCurrencyRewards(Ref<logic::Transaction> transaction);

  // Asks the player to put songs on the wishlist, and waits until the player leaves the list. There can still be too
  // few. Returns false if the dialog could not be shown.
  Task<bool> EnsureEnoughSongsLikedForWishlistBox(Ptr<vantor::model::GachaBoxTO> box, Setup setup);

  // Registers a feature's own screen for a kind of step. `show` must mark the step as seen and call back when it has
  // finished.
  template <class TStep> void AddPresenter(Callback<TStep*, Callback<>> show) {
    const ShowStep any{this, [show](logic::TransactionStep* step, Callback<> done) { show(As<TStep>(step), done); }};
    presenters.emplace_back(
        TypeOf<TStep>(), [this, any](Ref<logic::TransactionStep> step, const Setup&) { return Complete(any, step); });
  }
  // false: ShowRewardProcess() would log an error and mark the step as seen.
  bool CanShow(const logic::TransactionStep& step) const;

 private:
  using ShowStep = Callback<logic::TransactionStep*, Callback<>>;
  using Presenter = std::function<Task<>(Ref<logic::TransactionStep>, const Setup&)>;

  template <class TStep> void Present(auto show);
  const Presenter* FindPresenter(const logic::TransactionStep& step) const;

  void RemoveInvalidSteps(logic::Transaction& transaction);
  bool GachaBoxValidToShow(const logic::GachaBoxTransactionStep& step) const;
  bool IsHomeCovered(logic::RewardSource source) const;
  Task<> HandleAllHardGatePassTransactions(Ref<logic::Transaction> transaction);
  void PrepareVisualsForHardGatePassTransactions(const logic::Transaction& transaction);

  Task<> HandleUnseenReward(Ref<logic::TransactionStep> step, std::vector<Type> stepTypesToIgnore);
  Task<> Complete(ShowStep show, Ref<logic::TransactionStep> step);
  Task<> ShowOnlyContents(Ref<logic::TransactionStep>, Setup) { return {}; }
  Task<> ShowPromo(Ref<logic::TransactionStep> step, Setup setup);
  Task<> ShowBox(Ref<logic::GachaBoxTransactionStep> box, Setup setup);
  Task<> ShowCardBoxes(std::vector<Ref<logic::GachaBoxTransactionStep>> boxes, Setup setup);
  Task<> ShowBoxCollection(Ref<logic::TransactionStep> step, Setup setup);
  Task<> ShowFeaturedSongs(Ref<logic::TransactionStep> step, Setup setup);
  Task<> ShowSong(Ref<logic::SongAddedTransactionStep> step, Setup setup);
  Task<> ShowWishlistBox(Ref<logic::LikeSongsToOpenWishlistTransactionStep> step, Setup setup);

  Inject<EventBus> eventBus;
  Inject<GameCanvas> gameCanvas;
  Inject<ScreenManager> screenManager;
  Inject<PlaySongScreenController> playSongScreenController;
  Inject<PostTransitionPopups> popups;
  Inject<RewardGround> ground;
  Inject<TransactionStepRewarderHelper> rewarderHelper;
  Inject<CurrencyCollector> currencyCollector;
  Inject<CampaignGachaBoxOpener> campaignGachaBoxOpener;
  Inject<GachaBoxOpener> gachaBoxOpener;
  Inject<FeaturedSongOpener> featuredSongOpener;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<logic::GachaBoxSystem> gachaBoxSystem;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::VexorLegacyClient> vexorClient;
  std::vector<std::pair<Type, Presenter>> presenters;
};

}  // namespace lumaro
