#pragma once
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/promos/Promos.h"
#include "logic/random/VexorRandom.h"
#include "logic/shop/ShopSystem.h"
#include "logic/testing/RandomPlayer.h"
#include "logic/utilities/Queries.h"
#include "model/config/onboarding.h"
#include "model/vantor.commands/profile.h"

namespace lumaro::logic {

// Plays as a person would who likes the game: mostly the songs that are still new, and then takes every reward. Joins
// the events, fills the wish list, and spends gems on songs. A player lives as long as the client's session.
class SteadyPlayer final : RandomPlayer {
 public:
  // The skill is the share of the highest score in an easy song that is new to the player.
  SteadyPlayer(VexorLegacyClient& client, std::mt19937& random, double skill)
      : RandomPlayer(client, random), skill(skill) {}

  Ptr<VexorCmdAudit> AnswerTheFirstQuestion() {
    const auto& questionnaire = Ask<GameConfig>().Questionnaires[0];
    auto answer = New<commands::QuestionnaireQuestionAnswer>(root);
    answer->question_id = questionnaire.firstQuestion_id;
    answer->answerIndexes = {Between(0, 2)};
    auto audit = New<commands::AnswerQuestionnaire_VexorAudit>(root);
    audit->questionnaire_id = questionnaire.id;
    audit->answers.Add(answer);
    return audit;
  }

  Ptr<commands::RhythmGameStarted_VexorAudit> StartSong() {
    auto start = New<commands::RhythmGameStarted_VexorAudit>(root);
    start->uniqueId = "play";
    int fewest = std::numeric_limits<int>::max();
    for (const model::BeatmapTO& mine : Ask<UserBeatmaps>().Songs())
      if (const int plays = mine.PlayedCount + Between(0, 2); plays < fewest) {
        fewest = plays;
        start->song_id = mine.template_id;
      }
    for (const auto& event : Ask<UserLiveOpsEvents>().ActiveEvents())
      for (const model::BeatmapTO& mine : Ask<UserBeatmaps>().Songs())
        if (event->CanPlayMore() && event->CanStartSong(*mine.template_()).IsSuccessful()) {
          start->song_id = mine.template_id;
          start->associatedLiveOpsEvent_id = event->BaseTemplate().id;
        }
    return start;
  }
  Ptr<commands::RhythmGameEnded_VexorAudit> EndSong(const commands::RhythmGameStarted_VexorAudit& start) {
    auto end = New<commands::RhythmGameEnded_VexorAudit>(root);
    end->song_id = start.song_id;
    end->associatedLiveOpsEvent_id = start.associatedLiveOpsEvent_id;
    end->resultType = commands::SongResultType::TotallyComplete;
    end->checkpointReached = 3;
    end->eventPoints = Between(60, 110);
    const int practice = std::min(8, Ask<UserBeatmaps>().GetOwnedBeatmap(start.song())->PlayedCount);
    const double share =
        skill * std::pow(0.65, GetDifficulty(start.song())->difficulty - 1) * (1 + 0.1 * practice) * Between(7, 13) /
        10;
    end->score = New<config::BeatmapScore>(root);
    end->score->normalizedScore = std::min(share, 0.97);
    end->score->absoluteScore =
        int(end->score->normalizedScore *
            GradingSystem::GetAbsoluteMaxScoreForDifficulty(Ask<GameConfig>(), GetDifficulty(start.song())));
    return end;
  }

  // The next thing that the home screen or the shop offers, or null if there is nothing left to take.
  Ptr<VexorCmdAudit> TakeNext() {
    using Deed = Ptr<VexorCmdAudit> (SteadyPlayer::*)();
    static constexpr Deed kDeeds[] = {
        &SteadyPlayer::Choose,     &SteadyPlayer::MarkSeen,    &SteadyPlayer::ClaimFromSeason,
        &SteadyPlayer::ClaimStars, &SteadyPlayer::UseEvents,   &SteadyPlayer::UseSlots,
        &SteadyPlayer::BuyASong,   &SteadyPlayer::TakePresent, &SteadyPlayer::MakeWishes,
        &SteadyPlayer::BeginSeason};
    for (const Deed deed : kDeeds)
      if (auto audit = (this->*deed)()) return audit;
    return {};
  }
  // A contest's room, which only the server can open and close.
  Ptr<VexorRpcRequest> NextContest() {
    auto* contest = Ask<UserLiveOpsEvents>().FindAnyTyped<LiveOpsLeaderboardEvent>();
    if (!contest) return {};
    if (contest->CanEndLeaderboardNow()) return InEvent(*contest, New<commands::EndShowdown_VexorRpcReq>(root));
    const auto* segment = contest->GetSegmentNow();
    if (!segment || contest->InAnActiveLeaderboard() ||
        contest->Data().leaderboardSegmentIndex >= contest->GetSegmentIndexNow())
      return {};
    auto join = InEvent(*contest, New<commands::JoinShowdown_VexorRpcReq>(root));
    join->beatmap_id = segment->beatmaps[0].beatmap_id;
    return join;
  }

 private:
  Ptr<VexorCmdAudit> ClaimStars() {
    auto& road = Ask<UserStarMilestones>();
    for (const auto* milestone : road.StarMilestones())
      if (road.GetMilestoneStatus(*milestone) == UserStarMilestones::MilestoneState::Claimable) {
        auto claim = New<commands::ClaimStarMilestone_VexorAudit>(root);
        claim->milestone_id = milestone->id;
        return claim;
      }
    return {};
  }
  Ptr<VexorCmdAudit> UseEvents() {
    const auto& events = Ask<UserLiveOpsEvents>().ActiveEvents();
    for (const auto& event : events) {
      if (auto claim = ClaimFrom(*event)) return claim;
      if (!event->CanEndEventNow()) continue;
      auto end = New<commands::LiveOpsEvent_End_VexorAudit>(root);
      end->eventToEnd_id = event->BaseTemplate().id;
      return end;
    }
    for (const auto& today : Ask<LiveOpsEventSchedules>().CalculateGamesAtTime(Now())) {
      if (logic::AnyOf(events, [&](const auto& event) { return &event->BaseTemplate() == today.Game; })) continue;
      auto start = New<commands::LiveOpsEvent_Start_VexorAudit>(root);
      start->eventToStart_id = today.Game->id;
      return start;
    }
    return {};
  }
  Ptr<VexorCmdAudit> UseSlots() {
    const auto& slots = Ask<CampaignGachaBoxesSystem>();
    for (const auto& slot : Ask<GameConfig>().CampaignGachaBoxSlots) {
      if (slots.CanBeClaimed(slot, Now())) return OnSlot<commands::OpenCampaignGachaBox_VexorAudit>(slot);
      if (slots.GetGachaBox(slot) && slots.CanCountdownBegin(slot, Now()))
        return OnSlot<commands::StartCountdownOnCampaignGachaBox_VexorAudit>(slot);
    }
    return {};
  }
  template <class TAudit> Ptr<TAudit> OnSlot(const config::CampaignGachaBoxSlotTemplate& slot) {
    auto audit = New<TAudit>(root);
    audit->slotTemplate_id = slot.id;
    return audit;
  }
  // The shop's table has songs for gems, and a few gems for nothing.
  Ptr<VexorCmdAudit> BuyASong() {
    if (Ask<ShopSubSystems>().NeedToUpdateSystems()) return New<commands::UpdateShopSystems_VexorAudit>(root);
    for (const config::ShopItemTemplate& item : Ask<GameConfig>().ShopItems) {
      const auto* cost = Purchasables::GetCost(item.PurchasableTemplate());
      if (Purchasables::IsIAP(item.PurchasableTemplate()) || !Ask<ShopSystem>().GetShopItemForTemplate(&item) ||
          !Ask<ShopSystem>().CanPurchaseItemTemplate(&item, Now(), /*isIapAndPurchasingNow=*/false) ||
          (cost && cost->amount > Ask<UserCurrencies>().ActualHardCurrencyAmount()))
        continue;
      auto buy = New<commands::BuyShopItem_VexorAudit>(root);
      buy->ToBuy_id = item.id;
      return buy;
    }
    return {};
  }
  Ptr<VexorCmdAudit> TakePresent() {
    const auto* promo = Ask<UserFreeSongChoicePromos>().FindNextEligiblePromoToClaim();
    if (!promo) return {};
    auto claim = New<commands::ClaimFreeSongChoicePromo_VexorAudit>(root);
    claim->template_id = promo->id;
    claim->beatmapChoice_id = Ask<UserFreeSongChoicePromos>().SongsToGive(*promo).back()->id;
    return claim;
  }
  Ptr<VexorCmdAudit> MakeWishes() {
    VexorRandom draws(Between(0, 1'000));
    return Ask<LikedBeatmapsSystem>().CreateAuditToAutoFillWishlistSongs(draws);
  }
  Ptr<VexorCmdAudit> BeginSeason() {
    if (!Ask<UserSeasons>().ShouldChangeSeasonNow()) return {};
    return New<commands::Season_UpdateSeason_VexorAudit>(root);
  }
  DateTime Now() { return client.Context().Time().ExecutionTimestamp(); }

  const double skill;
};

}  // namespace lumaro::logic
