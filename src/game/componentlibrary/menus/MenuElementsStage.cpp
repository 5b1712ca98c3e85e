#include "core/tasks/TaskRunner.h"
#include "engine/render/Sprite.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/componentlibrary/menus/PrototypeScreenSongInfoElement.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/componentlibrary/testing/PaintedCover.h"
#include "game/frontend/events/EventsScreenController.h"
#include "game/frontend/events/EventsScreenModel.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/leaderboards/LeagueScreen.h"
#include "game/frontend/navigation/FrontendBackgroundScreen.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/profile/customisations/CustomisationsScreen.h"
#include "game/frontend/shop/ShopScreenController.h"
#include "game/frontend/social/SocialScreenController.h"
#include "game/services/social/feed/UserSocialFeedData.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Tab.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/songs.h"

namespace lumaro {

namespace {

// Binds the menus' tabs without their screens. No button opens the home screen, the shop or the customisations, so
// these need no services.
void BindTabs(DiContainer& services) {
  services.Bind<EventBus>();
  services.Bind<ICoroutineRunner>().From<TaskRunner>();
  services.Bind<ScreenManager>();
  services.Bind<MainMenuModel>();
  services.Bind<Signal<ContextDisabledEvent>>();
  services.Bind<Signal<SetMainMenuBackgroundEvent>>();
  services.Bind<EventsScreenModel>().FromNull();
  services.Bind<UserSocialFeedData>().FromNull();
  services.Bind<logic::VexorLegacyClient>().FromNull();
  services.Bind<PlaySongScreenController>().FromInstance(New<PlaySongScreenController>());
  services.Bind<ShopScreenController>().FromInstance(New<ShopScreenController>());
  services.Bind<CustomisationsScreenController>().FromInstance(New<CustomisationsScreenController>());
  services.Bind<EventsScreenController>();
  services.Bind<SocialScreenController>();
  services.Bind<LeagueScreenController>();
  services.Bind<MainMenuController>();
}

}  // namespace

static const AddStage menuElements("menu elements for templates", [](Stage& stage) {
  UseTexts({});
  DiContainer& services = stage.Services();
  BindTabs(services);
  SceneObject& page = ShowExhibits(
      stage,
      {{"MainMenuNavButton",
        R"("children": [{"name": "ToEvents", "use": "widgets/PaperButton", "set": {"Face": {"text": "Events", "sign": "Next"}}, "components": [
          {"type": "MainMenuNavButton", "fields": {"button": "@ToEvents", "location": "Events"}}]}])"},
       {"MainMenuNavSocialButton",
        R"("children": [{"name": "ToNews", "use": "widgets/PaperButton", "set": {"Face": {"text": "News", "sign": "Next"}}, "components": [
          {"type": "MainMenuNavSocialButton", "fields": {"button": "@ToNews", "socialTab": "News"}}]}])"},
       {"PrototypeScreenSongInfoElement",
        R"("components": [{"type": "PrototypeScreenSongInfoElement", "fields": {"songArt": "@Art", "songTitleText": "@Words/Title", "artistText": "@Words/Artist", "scrollingAnim": "@Words"}}],
        "children": [{"name": "Art", "rect": {"anchoredPosition": [-140, 0, 0], "sizeDelta": [180, 180]}, "components": [{"type": "Image"}]},
          {"name": "Words", "rect": {"anchoredPosition": [100, 0, 0], "sizeDelta": [260, 160]}, "components": [{"type": "VerticalLayoutGroup", "fields": {"expandWidth": true, "spacing": 24, "alignment": [0, 0.5]}},
            {"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"}, "Steps": [{"Target": "@Words", "Duration": 0.6, "actions": [{"type": "UIAnimMoveRelativeAction", "fields": {"Movement": [300, 0, 0], "Ease": {"Ease": "OutCubic"}}}]}]}}],
           "children": [{"name": "Title", "use": "widgets/LabelText"}, {"name": "Artist", "use": "widgets/SmallText"}]}])"}},
      /*height=*/200);

  stage.Step("a song, whose words come in from the right", [&page] {
    static Static<DrovikRoot> root;
    const auto text = [](const char* words) {
      const auto row = New<Translation>(*root);
      const auto english = New<sharedlang::LangStrings>(*root);
      english->key = "en";
      english->value = words;
      row->translations.Add(english);
      return row;
    };
    const auto title = text("Kites over Velmora"), artist = text("Odd Harbour Six");
    const auto song = New<config::SongTemplate>(*root);
    song->set_SongTitleLoc(title.get());
    song->set_SongArtistLoc(artist.get());
    PartOf<PrototypeScreenSongInfoElement>(page, "PrototypeScreenSongInfoElement")
        ->Setup(
            *song, Sprite::Create(PaintedCover(/*songId=*/1, 180, 180), {0, 0, 180, 180}), /*playScrollingAnim=*/true);
  });
  stage.Wait(0.2f);

  SceneObject* tabs = Widgets::Add("Tabs", stage.Canvas()->Transform());
  auto* menu = services.Resolve<MainMenuModel>();
  for (auto [place, text, sign] :
       {std::tuple(MainMenuModel::Tab::Main, "Play", Sign::Lamp),
        {MainMenuModel::Tab::Events, "Events", Sign::Flag},
        {MainMenuModel::Tab::Social, "Friends", Sign::People}}) {
    auto* tab = Widgets::Add("Tab", tabs->Transform(), text, sign)->GetComponent<Tab>();
    menu->ActiveTabChanged.Add({tab, [=](MainMenuModel::Tab open) { tab->SetChosen(open == place); }});
  }
  menu->SetActiveTab(MainMenuModel::Tab::Main);
  stage.Tap(FindInChildren(page, "ToEvents"));
  stage.Expect(
      "the events are open", [=] { return menu->ActiveTab() == MainMenuModel::Tab::Events; }, /*withinSeconds=*/0.5f);
  stage.Tap(FindInChildren(page, "ToNews"));
  stage.Expect(
      "the friends' tab is open", [=] { return menu->ActiveTab() == MainMenuModel::Tab::Social; },
      /*withinSeconds=*/0.5f);
});

}  // namespace lumaro
