#include "core/collections/ListQueries.h"
#include "data/Table.h"
#include "engine/app/Application.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/platform/ScriptedServices.h"
#include "engine/scene/SceneManager.h"
#include "engine/ui/InputField.h"
#include "game/config/values/Gradients.h"
#include "game/frontend/profile/customisations/ProfileCosmeticElements.h"
#include "game/frontend/profile/customisations/ProfileScreenTrackSkinsUI.h"
#include "game/frontend/profile/customisations/TrackSkinRewardDialog.h"
#include "game/frontend/profile/naming/CreateProfileScreen.h"
#include "game/frontend/profile/stats/ProfileFieldProviders.h"
#include "game/frontend/tutorials/popups/FtueBubbleTexts.h"
#include "game/frontend/tutorials/popups/TutorialPopupBubbleUi.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/robot/GameForTests.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/analytics/testing/RecordedEvents.h"
#include "game/services/clients/UserRoostersClient.h"
#include "game/services/social/SocialNames.h"
#include "game/services/social/SocialPlayers.h"
#include "game/text/Lang.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/profile/RoosterQuery.h"
#include "logic/profile/UserBeatmaps.h"
#include "model/config/beatmaps.h"
#include "model/config/cosmetics.h"
#include "model/config/interface.h"
#include "model/config/songs.h"
#include "model/liveopstrackskinconfig.h"
#include "model/vantor.model.h"

namespace lumaro {

namespace {

class Profile : public GameTest {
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

TEST_F(Profile, CountsWhatThePlayerHasReached) {
  Reach("kites", 3);
  Reach("moths", 2);
  const int kites = Ask<logic::UserBeatmaps>().GetOwnedBeatmap(Beatmap("kites"))->HighestScore->absoluteScore;
  const int moths = Ask<logic::UserBeatmaps>().GetOwnedBeatmap(Beatmap("moths"))->HighestScore->absoluteScore;
  Tap("Player/Avatar");
  Picture("profile");
  EXPECT_EQ(Read("Regular/BestNormal"), "Best, normal | " + Lang::Number(kites).ToString());
  EXPECT_EQ(Read("Regular/BestHard"), "Best, hard | " + Lang::Number(moths).ToString());
  EXPECT_EQ(Read("Regular/BestExtreme"), "Best, extreme | –");
  EXPECT_EQ(Read("Regular/Total"), "All scores together | " + Lang::Number(kites + moths).ToString());
  EXPECT_EQ(Read("Collection/Avatars"), "Avatars | 5");
  Tap("Heading/Info");
  Picture("grades");
  EXPECT_TRUE(Read("Content/Grade5").starts_with("Sun | "));
}

TEST_F(Profile, TheFirstNameGetsItsNumberAndCanBeCopied) {
  PlatformServices::Current().clipboard = std::make_unique<ScriptedClipboard>();
  const Ref<RecordedEvents> recorded = RecordedEvents::Of(Ask<AnalyticsLoggerManager>());
  Tap("Player/Avatar");
  Tap("ChooseName");
  InputField& field = *FindAll("Content/Name").at(0)->GetComponent<InputField>();
  field.SetText("I");
  Tap("Buttons/Continue");
  Picture("name");
  EXPECT_TRUE(Shown<CreateProfileScreen>()) << "too short";
  field.SetText("Ilka");
  Tap("Buttons/Continue", 2);
  Tap("Small/Copy");
  Picture("copied");
  EXPECT_EQ(Application::CopyBuffer(), "Ilka#123");
  EXPECT_EQ(recorded->Told("tutorial.progress", {"tutorial_phase_id"}), "45");
  EXPECT_EQ(recorded->Told("social.copy_tag", {"copy_source"}), "profile");
}

TEST_F(Profile, WhatIsOwnedIsWornWithATapAndWhatIsLockedIsNot) {
  auto colours = New<config::CmsGradientModifier>();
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
  PressBack();
  Tap("Player/Avatar");
  Picture("card-tinted");
  EXPECT_EQ(FindAll("Card/Edge").at(0)->GetComponent<GradientCore>()->CurrentGradient().Evaluate(0).r, 1)
      << "the frame takes the colours of the new card";
}

TEST_F(Profile, OnlyTheNewsOfOpenedSectionsCountAsSeen) {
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

TEST_F(Profile, AnOwnedSkinIsPutOnInItsPreviewAndLiesOnTheTrack) {
  OpenCustomisations();
  Tap("SkinsTab");
  Picture("skins");
  Tap(Item<ProfileScreenTrackSkinsUI>("Starlight"));
  Picture("skin-locked");
  EXPECT_TRUE(FindAll("Foot/Equip").empty());
  EXPECT_TRUE(FindAll("Track/Loading").empty()) << "all its pictures have come";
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

TEST_F(Profile, AGenreWithSkinsOfItsOwnIsMarkedInItsColour) {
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

// A template with bound fields can show a profile without code.
TEST_F(Profile, PlayersAndTheirStatisticsCanBeBoundByTheirNames) {
  Reach("kites", 3);
  std::vector<TemplateProblem> problems;
  const Ref<SceneObject> card = ObjectTemplate::Read(
      R"({"name": "Bound", "rect": {}, "components": [
        {"type": "SocialPlayerFieldProvider", "fields": {"statsFieldProvider": "@."}},
        {"type": "ProfileStatsFieldProvider", "fields": {"normalStatsFieldProvider": "@."}}, {"type": "ProfileSubStatsFieldProvider"}], "children": [
        {"name": "Words", "use": "widgets/BodyText", "components": [
          {"type": "FieldLabel", "fields": {"fieldProviderBehaviour": "@.", "format": "[TotalStars] stars"}}]}]})",
      "bound", problems);
  ASSERT_TRUE(problems.empty()) << problems[0].message;
  SceneObject* shown =
      Ask<EngineFactory>().InstantiateFromPrefab(card, FindAll("Page/Journey").at(0)->Transform()->Parent());
  const auto& user = Ask<SocialPlayers>().User();
  shown->GetComponent<SocialPlayerFieldProvider>()->Fill(user.Clide);
  Wait(0.1f);
  EXPECT_EQ(Read(*shown), Concat(user.TotalStars(), " stars"));
  const auto* songs = shown->GetComponent<ProfileSubStatsFieldProvider>();
  EXPECT_GT(songs->GetFieldValue("BestScoreNormal").ToInt(), 0);
  EXPECT_TRUE(songs->GetFieldValue("IsSetupValid").ToBool());
  shown->GetComponent<SocialPlayerFieldProvider>()->Fill("");
  EXPECT_FALSE(songs->GetFieldValue("IsSetupValid").ToBool());
}

TEST_F(Profile, AWonSkinIsPresentedUntilItsPreviewCloses) {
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
