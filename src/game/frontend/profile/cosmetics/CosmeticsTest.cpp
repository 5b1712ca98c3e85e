#include "game/frontend/profile/customisations/ProfileCosmeticElements.h"
#include "game/frontend/profile/customisations/ProfileScreenTrackSkinsUI.h"
#include "game/frontend/profile/customisations/TrackSkinRewardDialog.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/frontend/rewards/availability/SongUnlockedDialog.h"
#include "game/frontend/rewards/boxes/GachaBoxOpener.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "model/vantor.liveopscallingcardsconfig.h"

namespace lumaro {

namespace {

class Cosmetics : public RewardsTest {
 protected:
  auto* Card(std::string_view label) {
    return Row(Ask<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>().CallingCards, label);
  }
  auto* Icon(std::string_view label) {
    return Row(Ask<liveopsprofileiconconfig::LiveOpsProfileIconConfig>().LiveOpsProfileIcons, label);
  }
  auto* Emoji(std::string_view label) {
    return Row(Ask<liveopsemojiconfig::LiveOpsEmojiConfig>().LiveOpsEmojis, label);
  }
  auto* Skin(std::string_view label) {
    return Row(Ask<liveopstrackskinconfig::LiveOpsTrackSkinConfig>().LiveOpsTrackSkins, label);
  }
  template <class TTable, class TRow> static void Remove(TTable& table, const TRow& row) {
    for (std::size_t place = table.size(); place-- > 0;)
      if (&table[place] == &row) table.RemoveAt(place);
  }
  // Taps through all that is shown, until the player is home. Returns the news about cosmetics that have gone.
  std::string ReadNews() {
    std::string news;
    for (int taps = 0; taps < 40 && !Takes("Page/Play"); ++taps) {
      if (CanTap("Buttons/Get")) {
        const std::string text = Read("CosmeticRemovedDialog");
        news += Concat(news.empty() ? "" : ", ", text.substr(0, text.find(" |")));
        Tap("Buttons/Get", 2);
      } else if (CanTap("Page/Continue")) {
        Tap("Page/Continue", 2);
      } else {
        Swipe(*FindAll("GameCanvas")[0], {}, 2);  // opens a box
      }
    }
    return news;
  }
  const vantor::model::PlayerVisualsTO& Looks() { return *Ask<vantor::model::MyProfileTO>().playerVisuals; }
  config::CallingCardTemplate* CardWorn() { return Looks().callingCard ? Looks().callingCard->template_() : nullptr; }
};

TEST_F(Cosmetics, EachComesInItsOwnDialogAndIsWornOnlyIfThePlayerSaysSo) {
  auto card = Make<config::CallingCardRewardTemplate>();
  card->set_callingCard(Card("summit"));
  auto emoji = Make<config::EmojiRewardTemplate>();
  emoji->set_emoji(Emoji("love"));
  auto icon = Make<config::ProfileIconRewardTemplate>();
  icon->set_profileIcon(Icon("moth"));
  Present({.Transaction = GiveInBundle({card, emoji, icon})});

  Picture("card");
  EXPECT_TRUE(Read("CallingCardRewardDialog").starts_with("New banner"));
  Tap("Buttons/Close", 1.5f);
  Picture("emoji");
  EXPECT_FALSE(CanTap("Buttons/Equip"));
  Tap("Buttons/Close", 1.5f);
  Picture("icon");
  const Rect picture = FindAll("Cosmetic/Icon").at(0)->GetComponent<RectTransform>()->Rect();
  EXPECT_EQ(picture.width, picture.height);
  Tap("Buttons/Equip", 0.3f);
  EXPECT_EQ(Read("Buttons/Equip"), "In use");
  Wait(2);

  EXPECT_NE(CardWorn(), Card("summit"));
  EXPECT_EQ(Looks().profileIcon(), Icon("moth"));
  EXPECT_TRUE(presenting.Done());
  EXPECT_EQ(Unseen(), "GenericBoxTransactionStep") << "only the bundle itself";
}

TEST_F(Cosmetics, AWonBannerCanBeWornAtOnce) {
  auto card = Make<config::CallingCardRewardTemplate>();
  card->set_callingCard(Card("summit"));
  Present({.Transaction = GiveInBundle({card})});
  Tap("Buttons/Equip", 0.3f);
  EXPECT_EQ(Read("Buttons/Equip"), "In use");
  EXPECT_EQ(CardWorn(), Card("summit"));
  Wait(2);
  EXPECT_TRUE(presenting.Done());
}

TEST_F(Cosmetics, OutsideABundleABannerAndAnEmoteAreShownInTheirCollections) {
  auto card = Make<config::CallingCardRewardTemplate>();
  card->set_callingCard(Card("summit"));
  auto emoji = Make<config::EmojiRewardTemplate>();
  emoji->set_emoji(Emoji("love"));
  Present({.Transaction = Give({card, emoji})}, 0.7f);
  Picture("card-unlocking");
  const std::size_t locked = FindAll("Item/Locked").size();
  Wait(2);
  EXPECT_EQ(FindAll("Item/Locked").size(), locked - 1) << "the new one is unlocked before the player's eyes";
  for (const char* dialog : {"CallingCardUnlockedDialog", "EmoteUnlockedDialog"}) {
    Picture(dialog);
    EXPECT_FALSE(FindAll("Grid/Item").empty()) << dialog;
    EXPECT_FALSE(CanTap("Grid/Item")) << "nothing is chosen here";
    Tap(Concat(dialog, "/Frame/Page/Continue"), 2);
  }
  EXPECT_TRUE(presenting.Done());
  EXPECT_EQ(Unseen(), "");
}

TEST_F(Cosmetics, ASkinIsShownAsATrack) {
  auto skin = Make<config::TrackSkinRewardTemplate>();
  skin->set_trackSkin(Skin("Embers"));
  Present({.Transaction = Give({skin})});
  EXPECT_TRUE(Read("TrackSkinRewardDialog").starts_with("A new skin | Embers")) << Read("TrackSkinRewardDialog");
  PressBack();
  EXPECT_TRUE(presenting.Done());
  EXPECT_EQ(Unseen(), "");
}

TEST_F(Cosmetics, RewardsGoOnIfADialogCannotBeLoaded) {
  auto& screens = Ask<ScreenManager>();
  for (const ComponentType* dialog :
       {&ComponentTypeOf<TrackSkinRewardDialog>(), &ComponentTypeOf<SongUnlockedDialog>(),
        &ComponentTypeOf<OpenRecordBoxDialog>()})
    screens.RemoveScreenConfig(*dialog);
  auto skin = Make<config::TrackSkinRewardTemplate>();
  skin->set_trackSkin(Skin("Embers"));
  Present({.Transaction = Give({skin, Song("comet"), Money("gems", 5)})}, 4);
  EXPECT_TRUE(presenting.Done());
  EXPECT_EQ(Unseen(), "");

  bool boxClosed = false;
  Ask<GachaBoxOpener>().ShowOpenFor({.OnRecordBoxTransitionOutComplete = {&Owner(), [&] { boxClosed = true; }}});
  EXPECT_TRUE(boxClosed);
  EXPECT_FALSE(Ask<InteractionLocker>().Locked());
}

TEST_F(Cosmetics, WhatComesOutOfABoxCanBePutOnAtOnce) {
  auto banners = Make<config::CosmeticGachaBoxRewardTemplate>(), skins = Make<config::CosmeticGachaBoxRewardTemplate>();
  banners->set_banners({Card("rooftops")});
  skins->set_trackSkins({Skin("Embers")});
  Present({.Transaction = Give({banners, skins})});
  for (const char* kind : {"banner", "skin"}) {
    ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
    Wait(0.5f);
    Picture(Concat("box-", kind));
    EXPECT_TRUE(Read("Page/Words").starts_with(Concat("New ", kind)));
    Tap("Choice/Equip", 0.3f);
    EXPECT_EQ(Read("Choice/Equip"), "In use");
    ASSERT_TRUE(Until([] { return !CanTap("Page/Continue"); }, 2)) << "the dialog closes by itself";
  }
  EXPECT_EQ(CardWorn(), Card("rooftops"));
  EXPECT_EQ(Ask<logic::UserTrackSkins>().GetSelectedTrackSkinForGenre(nullptr), Skin("Embers"));
  EXPECT_TRUE(Until([this] { return presenting.Done(); }, 3));
}

TEST_F(Cosmetics, WhatHasLeftTheGameIsCalledByItsKind) {
  const std::pair<logic::CosmeticType, const char*> kinds[] = {
      {logic::CosmeticType::Emoji, "An emote is gone"},
      {logic::CosmeticType::CallingCard, "A banner is gone"},
      {logic::CosmeticType::ProfileIcon, "An avatar is gone"},
      {logic::CosmeticType::TrackSkin, "A skin is gone"}};
  for (const auto& [kind, news] : kinds) {
    Present({.Transaction = Give({}, logic::RewardSource::CosmeticRemoval,
                                 New<logic::CosmeticRemovedTransactionStep>(Content().Root(), 99, kind))});
    EXPECT_EQ(ReadNews(), news);
  }
}

TEST_F(Cosmetics, OneThatHasLeftTheGameIsPaidForOnceEvenByTheBackKey) {
  Content().CosmeticSettings->fallbackRewardTags_id.clear();  // so there is no other cosmetic
  Present({.Transaction =
               Give({}, logic::RewardSource::CosmeticRemoval,
                    New<logic::CosmeticRemovedTransactionStep>(Content().Root(), 99, logic::CosmeticType::Emoji))});
  Picture("removed");
  EXPECT_EQ(Gems(), 0);
  PressBack();
  ASSERT_TRUE(Until([this] { return presenting.Done(); }));
  EXPECT_EQ(Gems(), 20);
  EXPECT_EQ(Unseen(), "");
}

TEST_F(Cosmetics, OneThatLeavesTheGameBeforeItWasShownIsReplacedByAnother) {
  auto& emojis = Ask<liveopsemojiconfig::LiveOpsEmojiConfig>().LiveOpsEmojis;
  const Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate> love = Emoji("love");
  auto emoji = Make<config::EmojiRewardTemplate>();
  emoji->set_emoji(love.get());
  Give({emoji});
  Cheat(vantor::commands::CheatType::SkipTime, 0, 1);  // saves the profile
  ASSERT_NE(Unseen(), "");
  Remove(emojis, *love);
  Restart();
  Picture("unseen-has-gone");
  EXPECT_EQ(Unseen(), "CosmeticRemovedTransactionStep");
  EXPECT_EQ(ReadNews(), "An emote is gone");
  EXPECT_EQ(Unseen(), "");
}

// The content changes between two sessions. The dialogs at home say what has gone.
TEST_F(Cosmetics, WhatIsInUseLeavesTheGameAndComesBack) {
  auto& cards = Ask<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>().CallingCards;
  auto& skins = Ask<liveopstrackskinconfig::LiveOpsTrackSkinConfig>().LiveOpsTrackSkins;
  auto& emojis = Ask<liveopsemojiconfig::LiveOpsEmojiConfig>().LiveOpsEmojis;
  const auto isOnATrack = [this](const liveopstrackskinconfig::LiveOpsTrackSkinTemplate* skin) {
    bool isUsed = false;
    for (const config::SongGenreTemplate& genre : Content().SongGenres)
      isUsed |= Ask<logic::UserTrackSkins>().GetSelectedTrackSkinForGenre(&genre) == skin;
    return isUsed;
  };
  const Ptr<config::CallingCardTemplate> card = Card("firs");
  const Ptr<liveopstrackskinconfig::LiveOpsTrackSkinTemplate> skin = Skin("Tide");
  const Ptr<liveopsemojiconfig::LiveOpsEmojiTemplate> emoji = Emoji("wink");
  Tap("Player/Avatar");
  Tap("Customise");
  Tap("BannersTab");
  Tap(*FindComponents<ProfileScreenCallingCardElements>().at(0)->GetElement(card->id)->Owner());
  Tap("SkinsTab");
  Tap(*FindComponents<ProfileScreenTrackSkinsUI>().at(0)->GetElement(skin->id)->Owner());
  Tap("Foot/Equip", 2);
  ASSERT_EQ(CardWorn(), card.get());
  ASSERT_TRUE(isOnATrack(skin.get()));

  Remove(cards, *card);
  Remove(skins, *skin);
  Remove(emojis, *emoji);
  Restart();
  EXPECT_EQ(ReadNews(), "An emote is gone, A banner is gone, A skin is gone");
  Picture("worn-has-gone");
  EXPECT_TRUE(CardWorn());
  EXPECT_NE(CardWorn(), card.get());
  EXPECT_FALSE(isOnATrack(nullptr));
  EXPECT_EQ(Unseen(), "");

  cards.Add(card);
  skins.Add(skin);
  emojis.Add(emoji);
  Restart();
  Picture("worn-is-back");
  EXPECT_TRUE(Ask<logic::UserCallingCards>().IsUnlocked(card.get())) << "every player has it";
  EXPECT_TRUE(Takes("Page/Play"));
}

}  // namespace

}  // namespace lumaro
