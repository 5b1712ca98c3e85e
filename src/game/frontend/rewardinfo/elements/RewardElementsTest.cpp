#include "game/frontend/rewardinfo/elements/GachaBoxExtensions.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/text/Lang.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "model/liveopsemojiconfig.h"

namespace lumaro {

namespace {

using RewardElements = RewardsTest;

TEST_F(RewardElements, AnElementShowsEachKindInItsWay) {
  auto emoji = Make<config::EmojiRewardTemplate>();
  emoji->set_emoji(Row(Ask<liveopsemojiconfig::LiveOpsEmojiConfig>().LiveOpsEmojis, "love"));
  const std::vector<std::tuple<Reward, std::string, const char*, std::string>> kinds{
      {Money("gems", 1200), "Money", "reward_currency", "1,200 | Gems"},
      {Cards("dance", 6), "Cards", "reward_cards", "× 6 | Dance cards"},
      {Box("song"), "Box", "reward_gachabox", "× 1 | Song box"},
      {Song("comet"), "Song", "reward_beatmap", "Comet in a Jar by Violet Arcade Motel"},
      {emoji, "Cosmetic", "reward_emoji", "Emote"},
      {Make<config::SeasonSongRewardTemplate>(), "Box", "reward_seasonpass_gachabox", "Season song"},
      {Make<config::SeasonPremiumPassRewardTemplate>(), "Other", "reward_other", ""}};
  RewardElement& element = *Build("Managed/rewards/RewardWithLine").GetComponentInChildren<RewardElement>();
  for (const auto& [reward, picture, state, words] : kinds) {
    element.Setup(reward.get(), /*forceText=*/true);
    Wait(0.3f);
    Picture("element-" + picture);
    EXPECT_TRUE(element.GetComponent<FlowMultiToggle>()->GetStateActive(state)) << state;
    for (const auto& [other, otherPicture, otherState, otherWords] : kinds)
      EXPECT_EQ(FindAll("Reward/Picture/" + otherPicture).size(), otherPicture == picture)
          << picture << ", " << otherPicture;
    EXPECT_EQ(Read(*element.Placement()->Parent()->Owner()), words);
  }
}

TEST_F(RewardElements, ABoxNamesTheGenreOfItsSongs) {
  config::GachaBoxTemplate* kind = Row(Content().GachaBoxTemplates, "song");
  kind->BeatmapPicker->set_SongTag(Row(Ask<songconfig::SongConfig>().SongTags, "pop"));
  auto box = Make<vantor::model::GachaBoxTO>();
  box->set_box(kind);
  for (const auto& [language, text] :
       {std::pair("en", "There’s a new Pop song inside."), std::pair("de", "Darin ist ein neuer Pop-Song.")}) {
    Lang::SetLanguage(language);
    EXPECT_EQ(GachaBoxExtensions::GetGachaBoxContentInfo(*box), text);
  }
}

}  // namespace

}  // namespace lumaro
