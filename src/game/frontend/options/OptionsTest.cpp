#include "engine/app/Application.h"
#include "engine/app/ScriptedServices.h"
#include "engine/assets/Resources.h"
#include "engine/render/Material.h"
#include "engine/render/Shader.h"
#include "engine/ui/Font.h"
#include "engine/ui/Toggle.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/config/Config.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/options/AskForAppReviewDialog.h"
#include "game/frontend/options/NativeFontFindingDialog.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/options/SettingsDialog.h"
#include "game/frontend/options/SupportDialog.h"
#include "game/frontend/options/help/HelpPage.h"
#include "game/frontend/seasons/SeasonsFrontEnd.h"
#include "game/frontend/tutorials/popups/TutorialPopupBubbleUi.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"
#include "game/robot/GameForTests.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/errors/BugReport.h"
#include "game/text/Lang.h"
#include "game/text/LocaleKeysMap.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "model/assets.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/onboarding.h"
#include "model/sharedlang.h"
#include "model/vantor.model.h"

namespace lumaro {

namespace {

class OptionsTest : public GameTest {
 protected:
  bool MeetsTutorials() const override { return true; }
  void OpenOptions() {
    Tap("Tabs/Songs");
    Tap("Options");
    ASSERT_TRUE(Shown<OptionsDialog>());
  }
  // Adds a rule for German that changes only the material of a font.
  static void GlowInGerman(const char* font) {
    const Ref<Material> glow = Material::Create(Shader::Find("UI/Default"));
    glow->SetName("Glow");
    Resources::Provide("Managed/Glow", glow);
    auto asset = New<assets::EngineAsset>(Config::AssetConfig().Root());
    asset->id = asset->name = "Glow";
    Config::AssetConfig().assets.Add(asset);
    auto material = New<config::LocalisedFontMaterialOverride>(Config::GameConfig().Root());
    material->OverrideMaterialAsset_id = "Glow";
    auto rule = New<config::LocalisedFontOverride>(Config::GameConfig().Root());
    rule->OriginalFontAsset_id = rule->OverrideFontAsset_id = font;
    rule->MaterialOverrides.Add(material);
    Config::GameConfig().LanguageFontOverrides[0].FontAssetOverrides.Add(rule);
  }
  template <class Scripted, class Service> static Scripted& Script(std::unique_ptr<Service>& service) {
    service = std::make_unique<Scripted>();
    return static_cast<Scripted&>(*service);
  }
};

TEST_F(OptionsTest, TheMailToUsSaysWhoWrites) {
  const auto& opened = Script<ScriptedUrlOpener>(PlatformServices::Current().urlOpener).opened;
  OpenOptions();
  Tap("Support");
  Tap("Contact");
  Tap("Portal");  // the game receives touches again
  ASSERT_EQ(opened.size(), 2u);
  EXPECT_TRUE(opened[0].starts_with("mailto:support@example.com?subject=Lumaro%3A%20message%20")) << opened[0];
  EXPECT_NE(opened[0].find("&body=%0A%0APlease"), std::string::npos) << opened[0];
  EXPECT_EQ(opened[0].find("%5B"), std::string::npos) << "a name in brackets was not filled in: " << opened[0];
  EXPECT_TRUE(opened[1].starts_with("https://example.com/lumaro/en/"));
}

TEST_F(OptionsTest, SupportOpensInTheGameAndItsAnswersWearBadges) {
  auto& desk = Script<ScriptedSupportSdk>(PlatformServices::Current().supportSdk);
  desk.status = kSupportInitialised;
  desk.updates = {{"4711", 2}, {std::string(1000, '1'), 1}};
  const auto has = [&](std::string_view call) { return std::ranges::count(desk.calls, call) > 0; };
  Tap("Tabs/Songs");
  Ask<logic::MyProfileTO>().zendeskUserToken = " ";
  Ask<Signal<ContextEnabledEvent>>().Dispatch({});
  EXPECT_FALSE(has("identity")) << "no identity, no help centre";
  Ask<logic::MyProfileTO>().zendeskUserToken = "token";
  desk.status = kSupportInProgress;
  Ask<Signal<ContextEnabledEvent>>().Dispatch({});
  Wait(40);  // a slow network
  desk.status = kSupportInitialised;
  Wait(1);
  EXPECT_TRUE(has("identity") && has("locale english"));
  EXPECT_EQ(Read("Options/Rooster"), "! | 1");

  OpenOptions();
  Picture("support-badge");
  EXPECT_EQ(Read("Options/Rooster"), "") << "seen";
  EXPECT_EQ(Read("Support/Rooster"), "! | 1") << "seen on its own";
  Tap("Support");
  Picture("support");
  Tap("PlayerSupport");
  EXPECT_TRUE(has("fields") && has("panel"));
  PressBack();
  EXPECT_TRUE(Shown<SupportDialog>()) << "the back key is the help centre's";
  EXPECT_FALSE(desk.isPageOpen);
  EXPECT_EQ(Read("PlayerSupport"), "Write to us") << "no badge is left";
  PressBack();
  EXPECT_FALSE(Shown<SupportDialog>());

  int closed = 0;
  InteractionLock popups(Ask<EventBus>(), "HomePopups");
  SeasonsFrontEnd::OpenCustomSupport(*(*DiSceneContext::Current)->Container(), {&Ask<EventBus>(), [&] { ++closed; }});
  EXPECT_FALSE(Ask<InteractionLocker>().Locked()) << "a request is typed";
  EXPECT_EQ(closed, 0);
  desk.PressClose();
  EXPECT_TRUE(Ask<InteractionLocker>().Locked());
  EXPECT_EQ(closed, 1);
  popups.End();

  Tap("Support");
  Tap("PlayerSupport");
  Ask<Signal<ContextDisabledEvent>>().Dispatch({});
  EXPECT_FALSE(desk.paused) << "none of its pages stays open during a song";
  PressBack();
  EXPECT_FALSE(Shown<SupportDialog>()) << "the back key works again";
}

TEST_F(OptionsTest, AReviewIsAskedForAndNeverHoldsThePlayerUp) {
  struct Silent final : Review {
    void Request(Callback<std::string, std::string>) override {}
    void Launch(const std::string&, Callback<std::string>) override {}
  };
  const auto ask = [&] {
    auto show = New<config::ShowDialogAction>(Ask<config::GameConfig>().Root());
    show->set_Dialog(Ask<assets::AssetsConfig>().GetAssetById("options/Review"));
    Ask<ActionsSystem>().Run(ActionRequest::FromActions({show}));
    Wait(2);
    PressBack();
    EXPECT_TRUE(Shown<AskForAppReviewDialog>()) << "the question stays until it is answered";
  };
  auto& review = Script<ScriptedReview>(PlatformServices::Current().review);
  ask();
  Picture("review");
  Tap("Buttons/Yes");
  EXPECT_EQ(review.launches, 1);
  EXPECT_FALSE(Shown<AskForAppReviewDialog>());

  PlatformServices::Current().review = std::make_unique<Silent>();
  ask();
  Tap("Buttons/Yes");
  EXPECT_TRUE(Until([&] { return !Shown<AskForAppReviewDialog>(); }, 40)) << "the platform does not answer";

  const auto& opened = Script<ScriptedUrlOpener>(PlatformServices::Current().urlOpener).opened;
  ask();
  Tap("Buttons/No");
  Picture("review-no");
  Tap("Buttons/Write");
  ASSERT_EQ(opened.size(), 1u);
  EXPECT_TRUE(opened[0].starts_with("mailto:support@example.com"));
  Tap("Buttons/Close");
  EXPECT_FALSE(Shown<AskForAppReviewDialog>());
}

TEST_F(OptionsTest, ALinkThatTheDeviceCannotOpenShowsThePageThatShipsWithTheGame) {
  OpenOptions();
  Tap("Support");
  for (const auto& [button, title] :
       {std::pair{"Contact", "Write to us"}, {"Portal", "Questions and answers"}, {"Terms", "Terms of service"}}) {
    Tap(button);
    Picture(Concat("page-", button));
    ASSERT_TRUE(Shown<HelpPage>()) << button;
    EXPECT_TRUE(Read(*Shown<HelpPage>()->Owner()).starts_with(title)) << button;
    PressBack();
    EXPECT_FALSE(Shown<HelpPage>()) << button;
  }
  Application::OpenUrl("https://example.com/lumaro/en/chances");
  Wait(1);
  const std::string chances = Read(*Shown<HelpPage>()->Owner());
  EXPECT_NE(chances.find("Pop 40%"), std::string::npos) << chances;
  EXPECT_EQ(chances.find('['), std::string::npos) << chances;
  PressBack();
  Application::OpenUrl("https://example.com/lumaro/en/calibration?from=news");
  Wait(1);
  EXPECT_TRUE(Shown<ManualCalibrationNumericScreen>());
  PressBack();

  Application::OpenUrl("https://example.com/elsewhere?secret=1");
  Wait(1);
  ASSERT_TRUE(Shown<PopupScreen>()) << "an unknown page";
  EXPECT_NE(Read(*Shown<PopupScreen>()->Owner()).find("\nhttps://example.com/elsewhere |"), std::string::npos);
}

TEST_F(OptionsTest, EachSwitchKeepsWhatThePlayerChose) {
  PlatformServices::Current().device = DeviceKind::Android;  // a desktop does not vibrate
  const auto& device = Ask<DeviceSettings>();
  const auto& player = Ask<logic::UserPlayerCustomisations>();
  const std::pair<const char*, std::function<bool()>> switches[] = {
      {"vibrations", [&] { return device.HapticFeedback.Value(); }},
      {"hit-sounds", [&] { return device.InteractionTouchAudioFeedback.Value(); }},
      {"auto-shuffle-options-title", [&] { return player.AutoShuffleEnabled(); }},
      {"event-tile-sfx", [&] { return device.EventTileAudio.Value(); }},
      {"accuracy-mode", [&] { return player.AccuracyModeEnabled(); }},
      {"accuracy-text", [&] { return player.AccuracyTextEnabled(); }},
      {"performance-mode", [&] { return device.Tweakable_VFX.Value() != TweakState::FULLY_ACTIVE; }}};
  const auto find = [](const char* title) -> Toggle& {
    for (Toggle* toggle : FindComponents<Toggle>())
      if (Read(*toggle->Placement()->Parent()->Owner()) == Lang::Tran(title)) return *toggle;
    throw Error(Concat("There is no switch '", title, "'"));
  };
  OpenOptions();
  Tap("Settings");
  Picture("settings");
  std::vector<bool> before;
  for (const auto& [title, isOn] : switches) {
    before.push_back(isOn());
    EXPECT_EQ(find(title).IsOn(), isOn()) << title;
    const SceneObject& toggle = *find(title).Owner();
    if (!Finger::WhatHinders(toggle).empty()) {  // the last ones are below the window's edge
      toggle.GetComponentInParent<ScrollView>()->SetNormalizedPosition({0, 0});
      Wait(0.1f);
    }
    Tap(toggle);
  }
  PressBack();
  Tap("Settings");
  for (std::size_t i = 0; i < std::size(switches); ++i) {
    const auto& [title, isOn] = switches[i];
    EXPECT_NE(isOn(), before[i]) << title;
    EXPECT_EQ(find(title).IsOn(), isOn()) << title;
  }
}

TEST_F(OptionsTest, ASettingExplainsItself) {
  OpenOptions();
  Tap("Settings");
  Tap("Info");
  Picture("info");
  EXPECT_EQ(Read("Bubble/Paper"), Lang::Tran("tutorial-auto-shuffle"));
  Swipe(*FindAll("Top/Close")[0], {});
  EXPECT_FALSE(Shown<TutorialPopupBubbleUi>());
  EXPECT_TRUE(Shown<SettingsDialog>()) << "the tap was the bubble's";
}

TEST_F(OptionsTest, AnotherLanguageComesWithANewSession) {
  const Weak<SessionContext> before = *SessionContext::Current;
  // The translation service can have other names for the languages.
  for (sharedlang::LanguageConfig& language : Lang::Config().languages) language.transifexId = language.id + "_DE";
  GlowInGerman("fonts/LeagueSpartan-ExtraBold");
  OpenOptions();
  Tap("Settings");
  Tap("Rows/Language", 2);
  Picture("languages");
  for (UIButton* language : FindComponents<UIButton>())
    if (Read(*language->Owner()) == "Deutsch") Tap(*language->Owner(), 0);
  ASSERT_TRUE(Until([&] {
    return SessionContext::Exists() && SessionContext::Current->get() != before.get() && Shown<PlaySongScreen>();
  }));
  Wait(2);
  EXPECT_EQ(Read("Page/Play"), "Spielen");
  EXPECT_EQ(LocaleKeysMap::GetZendeskLang(), "German");
  Label* tab = FindAll("Tabs/Songs")[0]->GetComponentInChildren<Label>();
  EXPECT_EQ(tab->Typeface()->Name(), "Manrope-Bold") << "German has a rule for the widest font";
  EXPECT_EQ(tab->SharedMaterial(), tab->Typeface()->DefaultMaterial());
  EXPECT_TRUE(std::ranges::any_of(FindComponents<Label>(), [](const Label* label) {
    return label->SharedMaterial() && label->SharedMaterial()->Name() == "Glow";
  })) << "a rule can change only the material";
  EXPECT_FALSE(Shown<TutorialPopupBubbleUi>()) << "the welcome was saved before the session ended";
}

TEST_F(OptionsTest, ManyLanguagesScrollAndTheButtonBelowThemStaysInTheWindow) {
  for (int i = 0; i < 10; ++i) {
    auto language = New<sharedlang::LanguageConfig>(Lang::Config().Root());
    language->id = language->nativeName = Concat("language ", i);
    language->enabled = true;
    Lang::Config().languages.Add(language);
  }
  OpenOptions();
  Tap("Settings");
  Tap("Rows/Language", 2);
  Picture("many-languages");
  auto* list = FindAll("Buttons/Languages")[0]->GetComponent<ScrollView>();
  list->SetNormalizedPosition({0, 0});
  Wait(0.1f);
  Picture("many-languages-end");
  const SceneObject& last = *list->content->Children().back()->Owner();
  EXPECT_EQ(Read(last) + Finger::WhatHinders(last), "language 9");
  Tap("Buttons/Close");
  EXPECT_TRUE(Shown<SettingsDialog>());
}

TEST_F(OptionsTest, TheFontFinderGivesTheFallbackFontsBack) {
  const std::vector<Ref<Font>> before = Font::GlobalFallbacks();
  PressEntry("QA/Fonts of this device");
  Wait(1);
  EXPECT_TRUE(Font::GlobalFallbacks().empty());
  const std::string first = NativeFontFindingDialog::FontNameOf(Font::DeviceFonts().at(0));
  Tap("Rows/" + first);
  Picture("fonts");
  EXPECT_EQ(FindAll("Page/Latin")[0]->GetComponent<Label>()->Typeface()->Name(), first);
  Destroy(Shown<NativeFontFindingDialog>()->Owner());  // as a restart does
  Wait(0.1f);
  EXPECT_EQ(Font::GlobalFallbacks(), before);
}

TEST_F(OptionsTest, ABugReportLeavesOutWhatIsEmpty) {
  const auto& shared = Script<ScriptedShareSheet>(PlatformServices::Current().shareSheet).shared;
  auto report = New<Report>();
  report->includeAppInfo = true;
  report->fileData = {{"Empty", ""}, {"Logs", "one line"}};
  Ask<ICoroutineRunner>().StartCoroutine(BugReport::Prepare(report, /*shareWhenReady=*/true));
  Wait(0.1f);
  ASSERT_EQ(shared.size(), 2u);
  EXPECT_TRUE(shared[0].ends_with("/AppInfo.txt"));
  EXPECT_EQ(std::filesystem::file_size(shared[1]), 8u);
}

}  // namespace

}  // namespace lumaro
