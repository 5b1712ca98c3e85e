#include "logic/cheats/Cheat_VexorAuditCmd.h"

#include "data/ProtoInput.h"
#include "logic/ads/BonusCardsSystem.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/grades/SkillRatingCalculator.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/cheats/SongCheats.h"
#include "logic/cheats/TutorialSkipper.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/friends/commands/PublicProfileCommand.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserShopIAPState.h"
#include "logic/profile/VideoAdsProfileSystem.h"
#include "logic/promos/commands/ClaimableRewardCommands.h"
#include "logic/promos/deeplinks/DeeplinkRewardSystem.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/UserDebugData.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/milestones.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/liveopsbundleconfig.h"
#include "model/songconfig.h"
#include "model/vantor.model/cosmetics.h"
#include "model/vantor.model/shop.h"

namespace lumaro::logic {

using commands::CheatType;

namespace {

struct Cheat {
  DiContainer& rules;
  const commands::Cheat_VexorAudit& audit;
  Transaction& transaction;

  template <class T> T& The() const { return *rules.Resolve<T>(); }
  std::uint32_t Id() const { return std::uint32_t(audit.longvalue1); }
  BeatmapTemplate* Beatmap(std::uint32_t id) const { return The<SongConfig>().Beatmaps.ById(id); }
};

void AddCurrency(const Cheat& cheat) {
  config::CurrencyDefinition* currency = cheat.The<GameConfig>().Currencies.ById(cheat.Id());
  if (!currency || cheat.audit.value1 == 0) return;
  if (currency == cheat.The<UserCurrencies>().StarCurrencyDefinition())
    return cheat.The<SongCheats>().AddStars(cheat.audit.value1, cheat.transaction);
  auto reward = New<config::CurrencyRewardTemplate>(currency->Root());
  reward->set_Currency(currency);
  reward->Amount = cheat.audit.value1;
  cheat.The<IRewardSystem>().AddRewardFromTemplate(
      reward.get(), &cheat.transaction, nullptr, {.allowNegativeCurrencyRewards = true});
}

// Moves the rules' clock ahead of the real one. Times that follow the real clock are moved back instead.
void SkipTime(const Cheat& cheat) {
  TimeSpan span = TimeSpan::FromMilliseconds(std::int64_t(cheat.audit.value1) * 60'000);
  cheat.The<UserDebugData>().Cmd_Cheat_AddSkipTime(span);
  auto& frontend = cheat.The<FrontendStateData>();
  if (frontend.ShopState().songCycledTimeMsecs != 0)
    frontend.ShopState().set_songCycledTime(frontend.ShopState().songCycledTime() - span);
  frontend.Cmd_OnCheatSkipTime(span);
  cheat.The<CampaignGachaBoxesSystem>().Cmd_Cheat_SkipTime(cheat.audit.timestamp(), span);
  cheat.The<IVexorEventDispatcher>().Dispatch(RefreshCampaignGachaBoxVisuals{});
  Logger::LogCh("Debug", "Cheat skipping time, timeNow (with cheat skip applied):",
                cheat.The<VantorTime>().Timestamp().ToString(), ", timespan change:", span.ToString());
}

// ---- Songs

void UnlockAllSongs(const Cheat& cheat) {
  bool hasIds = false, isAnyKnown = false;
  const std::string& ids = cheat.audit.string1;
  for (std::size_t begin = 0; (begin = ids.find_first_not_of(", \t\n", begin)) != std::string::npos;) {
    std::size_t end = std::min(ids.find_first_of(", \t\n", begin), ids.size());
    const auto* campaign = cheat.The<GameConfig>().GetLocalisedCampaignById(ids.substr(begin, end - begin));
    begin = end;
    hasIds = true;
    if (!campaign) continue;
    isAnyKnown = true;
    if (campaign != cheat.The<UserLocalisedCampaigns>().GetCurrentCampaign())
      cheat.The<UserDebugData>().Cmd_Cheat_SetKeepSongsNotInCampaign(true);
  }
  if (hasIds && !isAnyKnown) return;
  bool isByGenre = cheat.audit.cheat == CheatType::UnlockAllSongsOfGenre;
  const config::SongGenreTemplate* genre = isByGenre ? cheat.The<GameConfig>().SongGenres.ById(cheat.Id()) : nullptr;
  cheat.The<SongCheats>().UnlockAllButFirst(
      isByGenre ? 0 : cheat.audit.value1, genre ? genre->GenreTag_id : 0, isByGenre && cheat.audit.value1 == 1,
      cheat.transaction);
}

void UnlockCurrentRecordBoxSongs(const Cheat& cheat) {
  SongCheats::Beatmaps songs = cheat.The<CampaignSongsSystem>().GetUnownedBeatmapsInUserRank();
  cheat.The<SongCheats>().UnlockFirst(
      songs, cheat.audit.value1 < 1 ? int(songs.size()) : cheat.audit.value1, cheat.transaction);
}

void SetScore(const Cheat& cheat) {
  BeatmapTemplate* song =
      cheat.audit.value1 < 1
          ? cheat.The<FrontendStateData>().SelectedBeatmap()
          : cheat.Beatmap(std::uint32_t(cheat.audit.value1));
  cheat.The<SongCheats>().SetBestScore(song, cheat.audit.value2);
}

void SetPlayCount(const Cheat& cheat) {
  auto& songs = cheat.The<UserBeatmaps>().Songs();
  if (!songs.empty()) songs[0].PlayedCount = cheat.audit.value1;
}

// Puts a full box of this kind into a slot. A certain song can be selected for it.
void ForceGachaBox(const Cheat& cheat) {
  config::GachaBoxTemplate* wanted = cheat.The<GameConfig>().GachaBoxTemplates.ById(std::uint32_t(cheat.audit.value1));
  Ptr<model::GachaBoxTO> box =
      wanted ? cheat.The<GachaBoxSystem>().GenerateGachaBox(*wanted) : Ptr<model::GachaBoxTO>();
  if (!box) return;
  auto& slots = cheat.The<UserCampaignGachaBoxSlots>().Data().slots;
  model::CampaignGachaBoxSlotTO* slot = nullptr;
  if (BeatmapTemplate* song = cheat.Beatmap(std::uint32_t(cheat.audit.value2))) {
    EnsureRecord(box->beatmapSelection, box->Root())->set_beatmaps({song});
  } else if (cheat.audit.longvalue1 >= 0 && cheat.Id() < slots.size()) {
    slot = &slots[cheat.Id()];
  }
  for (std::size_t i = 0; !slot && i < slots.size(); ++i)
    if (!CampaignGachaBoxesSystem::SlotHasGachaBox(slots[i])) slot = &slots[i];
  if (slot) {
    slot->gachaBox = box;
    slot->currentAmount = slot->requiredAmount;
  }
  cheat.The<CasesSystem>().ClearCaches();
  cheat.The<IVexorEventDispatcher>().Dispatch(RefreshCampaignGachaBoxVisuals{});
}

// ---- The player's country

template <class TChange>
Ptr<model::LocalisedCampaignDataTO> ChangedCampaign(const Cheat& cheat, TChange change) {
  const model::LocalisedCampaignDataTO* active = cheat.The<UserLocalisedCampaigns>().Active();
  auto changed = active ? DeepCopy(*active) : New<model::LocalisedCampaignDataTO>(cheat.The<MyProfileTO>().Root());
  change(*changed);
  return changed;
}
void ChangeBaseLocation(const Cheat& cheat) {
  cheat.The<MyProfileTO>().location->activeLocalisedCampaignData =
      ChangedCampaign(cheat, [&](auto& data) { data.baseLocation = cheat.audit.string1; });
}
void ChangeLocalisedCampaign(const Cheat& cheat) {
  cheat.The<UserLocalisedCampaigns>().Cmd_SetActiveLocalisedCampaignData(
      ChangedCampaign(cheat, [&](auto& data) { data.localisedCampaign_id = cheat.audit.string1; }));
}

// ---- Passes and presents

// The pass gets a transaction of its own that is never completed, so that it is not presented as a reward.
void AddHardGatePassTime(const Cheat& cheat) {
  auto pass = New<config::HardGatePassRewardTemplate>(cheat.The<GameConfig>().Root());
  pass->set_duration(TimeSpan::FromMilliseconds((cheat.audit.value1 * 60ll + cheat.audit.value2) * 60'000));
  const Ref<Transaction> unseen = cheat.The<IRewardSystem>().CreateTransaction(RewardSource::Cheat);
  cheat.The<HardGates>().Cmd_ConsumeHardGatePassReward(*pass, *unseen, nullptr);
}

void GiveGameHubGiftable(const Cheat& cheat) {
  const config::GameHubGiftableTemplate* gift = cheat.The<GameConfig>().GetGameHubGiftableById(cheat.Id());
  if (!gift || !gift->rewards) return;
  auto present = New<commands::ClaimableReward>(gift->Root());
  present->id = "Cheat Giftable";
  for (config::BaseRewardTemplate& reward : gift->rewards->Rewards) present->rewards.Add(&reward);
  List<commands::ClaimableReward> presents;
  presents.Add(present);
  cheat.The<ClaimableRewardCmds>().Cmd_RewardRewards(presents);
}

// A calling card can be given again, to see how it is presented.
template <CosmeticType kType>
void UnlockCosmetic(const Cheat& cheat) {
  CosmeticCollection& cosmetics = cheat.The<CosmeticRewardsSystem>().CollectionOf(kType);
  if (!cosmetics.DoesExist(cheat.Id())) return;
  if (kType != CosmeticType::CallingCard && cosmetics.IsUnlocked(cheat.Id())) return;
  if (cheat.audit.value1 != 1)
    return cosmetics.Cmd_Unlock(cheat.Id(), &cheat.transaction, nullptr, RewardSource::Cheat);
  auto box = New<config::CosmeticGachaBoxRewardTemplate>(cheat.The<GameConfig>().Root());
  (*box).*CosmeticCollection::ListFor(kType) = {cheat.Id()};
  cheat.The<IRewardSystem>().AddRewardFromTemplate(box.get(), &cheat.transaction);
}

// ---- Offers and events

void ForceShowBundle(const Cheat& cheat) {
  const auto* bundle =
      cheat.The<liveopsbundleconfig::LiveOpsBundleConfig>().GetLiveOpsBundleById(std::uint32_t(cheat.audit.value1));
  if (bundle) cheat.The<LiveOpsBundlesSystem>().Cmd_SetForcedShown(*bundle, cheat.audit.value2 > 0);
}

void SetLeaderboardScore(const Cheat& cheat) {
  if (auto* event = cheat.The<UserLiveOpsEvents>().FindAnyTyped<LiveOpsLeaderboardEvent>())
    event->Cmd_CheatSetScore(cheat.audit.value1);
}

void SetNextSpinAsGrandPrize(const Cheat& cheat) {
  auto* event = cheat.The<UserLiveOpsEvents>().FindAnyTyped<LiveOpsLeaderboardEvent>();
  if (!event || !event->Template().gachaRewards) return;
  EnsureRecord(event->Data().gachaData, event->Data().Root())->claimsSinceLastUniqueReward =
      event->Template().gachaRewards->uniqueRewardEveryN - 1;
  Logger::Log("Next spin is grand prize");
}

void ClearTotaliserSongs(const Cheat& cheat) {
  if (auto* event = cheat.The<UserLiveOpsEvents>().FindAnyTyped<LiveOpsTotaliserEvent>())
    event->Data().playableBeatmaps_id.clear();
}

constexpr struct {
  CheatType type;
  void (*run)(const Cheat& cheat);
} kCheats[] = {
    {CheatType::Currency, AddCurrency},
    {CheatType::SkipTime, SkipTime},
    {CheatType::SkipTutorial,
     [](const Cheat& cheat) { cheat.The<TutorialSkipper>().Skip(cheat.audit, cheat.transaction); }},

    {CheatType::UnlockAllSongs, UnlockAllSongs},
    {CheatType::UnlockAllSongsOfGenre, UnlockAllSongs},
    {CheatType::UnlockCurrentRecordBoxSongs, UnlockCurrentRecordBoxSongs},
    {CheatType::UnlockSong,
     [](const Cheat& cheat) { cheat.The<SongCheats>().Unlock(cheat.Beatmap(cheat.Id()), cheat.transaction); }},
    {CheatType::LockSong, [](const Cheat& cheat) { cheat.The<SongCheats>().Lock(cheat.Id()); }},
    {CheatType::CompleteSongWithStars,
     [](const Cheat& cheat) {
       cheat.The<SongCheats>().Complete(
           cheat.Beatmap(cheat.Id()), cheat.audit.value1, /*perfectScore=*/!cheat.audit.string1.empty(),
           cheat.transaction);
     }},
    {CheatType::SongScore, SetScore},
    {CheatType::SetBeatmapPlayCount, SetPlayCount},
    {CheatType::ForceGachaBox, ForceGachaBox},
    {CheatType::CardCaseForceAmount,
     [](const Cheat& cheat) { cheat.The<UserDebugData>().Cmd_Cheat_SetCardCaseForceAmount(cheat.audit.value1); }},
    {CheatType::SetKeepSongsNotInCampaign,
     [](const Cheat& cheat) {
       cheat.The<UserDebugData>().Cmd_Cheat_SetKeepSongsNotInCampaign(cheat.audit.value1 != 0);
     }},
    {CheatType::ChangeBaseLocation, ChangeBaseLocation},
    {CheatType::ChangeLocalisedCampaign, ChangeLocalisedCampaign},

    {CheatType::AddHardGatePassTime, AddHardGatePassTime},
    {CheatType::GiveGameHubGiftable, GiveGameHubGiftable},
    {CheatType::UnlockCallingCard, UnlockCosmetic<CosmeticType::CallingCard>},
    {CheatType::UnlockProfileIcon, UnlockCosmetic<CosmeticType::ProfileIcon>},
    {CheatType::UnlockTrackSkin, UnlockCosmetic<CosmeticType::TrackSkin>},
    {CheatType::UnlockEmoji, UnlockCosmetic<CosmeticType::Emoji>},
    {CheatType::ClearOwnedTrackSkins,
     [](const Cheat& cheat) { cheat.The<UserTrackSkins>().Cmd_ClearOwnedTrackSkins(); }},
    {CheatType::ClearDeeplinkRewards,
     [](const Cheat& cheat) { cheat.The<DeeplinkRewardSystem>().Cmd_Cheat_ClearRewards(cheat.audit.string1); }},
    {CheatType::SetLiveOpsDeeplinkViewerType,
     [](const Cheat& cheat) { cheat.The<DeeplinkRewardSystem>().Cmd_Cheat_SetViewerType(cheat.audit.value1); }},
    {CheatType::ClearAppleMusicReward,
     [](const Cheat& cheat) { cheat.The<UserMusicKit>().Cmd_SetSyncRewardGiven(false); }},

    {CheatType::ClearAllPendingIAPState,
     [](const Cheat& cheat) {
       cheat.The<UserShopIAPState>().Cmd_Cheat_ClearAllState();
       cheat.The<UserPurchasingV2>().Cmd_Cheat_ClearAllState();
     }},
    {CheatType::ForceShowLiveOpsBundle, ForceShowBundle},
    {CheatType::ForceVideoAdsProfile,
     [](const Cheat& cheat) {
       cheat.The<UserDebugData>().Cmd_Cheat_SetAdProfileOverride(cheat.audit.string1);
       cheat.The<VideoAdsProfileSystem>().Cmd_UpdateVideoAdsProfileIfNecessary();
     }},
    {CheatType::CompleteBonusCards,
     [](const Cheat& cheat) { cheat.The<BonusCardsSystem>().Cmd_SetHasSeenBonusCardsReward(); }},
    {CheatType::LeaderboardEvent_SetScore, SetLeaderboardScore},
    {CheatType::LeaderboardEvent_SetSkill,
     [](const Cheat& cheat) {
       cheat.The<SkillRatingCalculator>().Cmd_Cheat_SetSongLeaderboardEventSkillRatingOverride(
           cheat.audit.value1, cheat.audit.value2);
     }},
    {CheatType::SetNextSpinAsGrandPrize, SetNextSpinAsGrandPrize},
    {CheatType::ClearTotaliserSongs, ClearTotaliserSongs},
    {CheatType::SetNameUidNeedsSync, [](const Cheat& cheat) { cheat.The<MyProfileTO>().nameUidNeedsSync = true; }},
};

}  // namespace

VexorResult Cheat_VexorAuditCmd::Execute(const commands::Cheat_VexorAudit& audit) {
  if (!VexorEnvironment::IsDebug())
    return VexorResult::CreateFail(ErrorCodes::CheatingNotAllowed, "Cheating not allowed.");
  Ref<Transaction> transaction = container->Resolve<IRewardSystem>()->CreateTransaction(RewardSource::Cheat);
  for (auto& cheat : kCheats)
    if (cheat.type == audit.cheat) cheat.run({*container, audit, *transaction});
  if (!transaction->HasTransactionSteps()) return VexorResult::CreateSuccess();
  transaction->Complete();
  if (!audit.dontMarkTransactionsAsSeen)
    container->Resolve<UserTransactions>()->MarkAllTransactionStepsSeen(*transaction);
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
