#include "core/collections/ListQueries.h"
#include "data/Table.h"
#include "engine/assets/SceneManager.h"
#include "engine/ui/RawImage.h"
#include "game/config/values/Gradients.h"
#include "game/frontend/profile/customisations/ProfileCosmeticElements.h"
#include "game/frontend/profile/customisations/ProfileScreenTrackSkinsUI.h"
#include "game/frontend/profile/customisations/TrackSkinRewardDialog.h"
#include "game/frontend/tutorials/popups/FtueBubbleTexts.h"
#include "game/frontend/tutorials/popups/TutorialPopupBubbleUi.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/robot/GameForTests.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/Lang.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/profile/RoosterQuery.h"
#include "model/config/interface.h"
#include "model/config/songs.h"
#include "model/liveopstrackskinconfig.h"
#include "model/vantor.model.h"

namespace lumaro {

namespace {

class Customisations : public GameTest {
 protected:
  void OpenCustomisations() {
    Tap("Player/Avatar");
    Tap("Customise");
  }
  template <class TSection> SceneObject& Item(std::string_view label) {
    return *FindComponents<TSection>().at(0)->GetElement(IdOf(label))->Owner();
  }
  std::uint32_t IdOf(std::string_view label) {
    for (const auto& icon : Ask<logic::UserProfileIcons>().Content())
      if (icon.idLabel == label) return icon.id;
    for (const auto& card : Ask<logic::UserCallingCards>().Content())
      if (card.idLabel == label) return card.id;
    for (const auto& skin : Ask<logic::UserTrackSkins>().Content())
      if (skin.idLabel == label) return skin.id;
    throw Error(Concat("Nothing is called ", label));
  }
  std::uint32_t Genre(std::string_view label) {
    for (const config::SongGenreTemplate& genre : Ask<config::GameConfig>().SongGenres)
      if (genre.idLabel == label) return genre.id;
    throw Error(Concat("There is no genre ", label));
  }
  const model::PlayerVisualsTO& SeenByOthers() { return *Ask<SocialPlayers>().User().Visuals(); }
};

TEST_F(Customisations, WhatIsOwnedIsWornWithATapAndWhatIsLockedIsNot) {
  auto colours = New<config::CmsGradientModifier>();
  colours->tag = "light";
  colours->gradient = ToTO(CreateBlendGradient(Color{1, 0, 0}, Color{0, 0, 1}));
  Ask<logic::UserCallingCards>().Content().ById(IdOf("firs"))->visualModifiers.Add(colours);
  OpenCustomisations();
  Tap("AvatarsTab");
  for (const char* icon : {"fox", "owl", "frog"}) Tap(Item<ProfileIconElements>(icon));
  Picture("avatars");
  EXPECT_TRUE(Shown<TutorialPopupBubbleUi>());
  EXPECT_EQ(SeenByOthers().profileIcon_id, IdOf("owl"));
  Tap("BannersTab");
  for (const char* card : {"dunes", "firs"}) Tap(Item<ProfileScreenCallingCardElements>(card));
  Picture("banners");
  EXPECT_EQ(SeenByOthers().callingCard->template_id, IdOf("firs"));
  auto* banners = FindComponents<ProfileScreenCallingCardElements>().at(0);
  banners->TransitionIn({.ForceShowAsUnlocked = true});
  EXPECT_TRUE(FindAll("Item/Locked").empty());
  banners->TransitionIn();
  Swipe(Item<ProfileScreenCallingCardElements>("dunes"), {0, 400});
  for (const char* tab : {"BannersTab", "EmotesTab"}) {
    Tap(tab);  // for the emotes this also closes the first bubble
    const std::vector<SceneObject*> locked = FindAll("Item/Locked");
    ASSERT_FALSE(locked.empty());
    Tap(*locked[0]->Parent());
    Picture(Concat("locked-", tab));
    EXPECT_TRUE(Shown<TutorialPopupBubbleUi>()) << tab;
  }
  PressBack();
  PressBack();
  Tap("Player/Avatar");
  Picture("card-tinted");
  for (const char* part : {"Card/Edge", "CallingCardVisuals/Light"})
    EXPECT_EQ(FindAll(part).at(0)->GetComponent<GradientCore>()->CurrentGradient().Evaluate(0).r, 1)
        << part << " takes the colours of the new card";
}

TEST_F(Customisations, ABannerShowsTheSeasonLevelOfTheMoment) {
  auto& cards = Ask<logic::UserCallingCards>();
  const auto* beacon = cards.Content().ById(IdOf("beacon"));
  cards.Cmd_Unlock(beacon->id, nullptr, nullptr, logic::RewardSource::Unknown);
  for (const int level : {4, 5}) {
    cards.Cmd_SetCallingCardSeasonLevel(*beacon, level);
    OpenCustomisations();
    Tap("BannersTab", 2);
    Picture(Concat("beacon-", level));
    EXPECT_NE(Read(Item<ProfileScreenCallingCardElements>("beacon")).find(Concat(level + 1)), std::string::npos)
        << Read(Item<ProfileScreenCallingCardElements>("beacon"));
    PressBack();
  }
}

TEST_F(Customisations, OnlyTheNewsOfOpenedSectionsCountAsSeen) {
  auto& roosters = Ask<UserRoostersClient>();
  const logic::RoosterQuery emote{Concat("e_", Ask<logic::UserEmojis>().OwnedIds().at(0))},
      banner{Concat("b_", IdOf("dunes"))};
  roosters.Add(emote);
  roosters.Add(banner);
  OpenCustomisations();
  EXPECT_EQ(Read("EmotesTab"), "Emotes | 1");
  Tap("EmotesTab");
  Picture("emotes");
  EXPECT_EQ(Read("EmotesTab"), "Emotes");
  Tap("Tabs/Play");
  EXPECT_FALSE(roosters.Contains(emote));
  EXPECT_TRUE(roosters.Contains(banner));
}

TEST_F(Customisations, AnOwnedSkinIsPutOnInItsPreviewAndLiesOnTheTrack) {
  OpenCustomisations();
  Tap("SkinsTab");
  Picture("skins");
  Tap(Item<ProfileScreenTrackSkinsUI>("Starlight"));
  Picture("skin-locked");
  EXPECT_TRUE(FindAll("Foot/Equip").empty());
  EXPECT_TRUE(FindAll("Track/Loading").empty()) << "all its pictures have come";
  EXPECT_TRUE(FindAll("Track/Render").at(0)->GetComponent<RawImage>()->Enabled()) << "so the track is shown";
  PressBack();
  Tap(Item<ProfileScreenTrackSkinsUI>("Tide"));
  Picture("skin");
  Tap("Foot/Equip", 2);
  Tap("Tabs/Play", 2);
  Tap("Page/Play");
  ASSERT_TRUE(Until([] { return !FindAll("Pause").empty(); }));
  Wait(1);
  Picture("skinned");
  EXPECT_EQ(Ask<RhythmGameTrackSkinProvider>().Skin()->id, IdOf("Tide"));
}

TEST_F(Customisations, AGenreWithSkinsOfItsOwnIsMarkedInItsColour) {
  config::SongGenreTemplate* dance = Ask<config::GameConfig>().SongGenres.ById(Genre("dance"));
  Ask<liveopstrackskinconfig::LiveOpsTrackSkinConfig>().TrackSkinSettings->genres_id = {Genre("pop"), dance->id};
  OpenCustomisations();
  Tap("SkinsTab");
  Picture("skins-genres");
  int pointedAt = 0;
  for (FtueUiElement* header : FindComponents<FtueUiElement>())
    pointedAt += header->FtueTaggableId() == "skins-top-header";
  EXPECT_EQ(pointedAt, 1) << "the tutorial needs one header";
  std::vector<SceneObject*> tides = FindAll("Picture/Name");
  std::erase_if(tides, [](const SceneObject* name) { return Read(*name) != "Tide"; });
  ASSERT_EQ(tides.size(), 2u) << "one in each genre";
  Swipe(*tides[0], {0, 400});
  Tap(*tides[1]->Parent()->Parent());
  Picture("skin-genre");
  EXPECT_EQ(Read("Row/Genre"), "For " + Lang::Tran(dance->displayStringLoc()));
  EXPECT_EQ(Ask<FtueBubbleTexts>().LastViewedTrackSkinGenre.get(), dance);
}

TEST_F(Customisations, AWonSkinIsPresentedUntilItsPreviewCloses) {
  int completed = 0;
  auto& screens = Ask<ScreenManager>();
  screens.RequestScreen<TrackSkinRewardDialog>(
      {&screens, [&](TrackSkinRewardDialog* dialog) {
         dialog->Setup(Ask<logic::UserTrackSkins>().Content().ById(IdOf("Tide")), {dialog, [&] { ++completed; }});
         dialog->Enter();
       }});
  Wait(1);
  Picture("skin-won");
  Tap("Buttons/View");
  EXPECT_EQ(completed, 0);
  Tap("Foot/Equip", 2);
  EXPECT_EQ(completed, 1);
}

}  // namespace

}  // namespace lumaro
