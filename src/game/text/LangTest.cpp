#include <gtest/gtest.h>

#include "core/testing/Frames.h"
#include "core/text/ShortDate.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "engine/app/PlatformServices.h"
#include "engine/app/ScriptedServices.h"
#include "game/config/VantorConfigHandle.h"
#include "game/text/SwayText.h"
#include "model/sharedlang.h"

namespace lumaro {

namespace {

class Languages : public testing::Test {
 protected:
  Languages() {
    AddLanguage("en", "en-GB");
    AddLanguage("de", "de-DE");
    AddText("play", {{"en", "Play"}, {"de", "Spielen"}});
    AddText("songs-left", {{"en", "[num] songs left"}});
    AddText("silent", {{"de", ""}, {"en", "Silent"}});
    Start("en");
  }
  void Start(const char* deviceLanguage) {
    SwayLang::Init(*config, New<MemoryPrefsStorage>(), [deviceLanguage] { return std::string(deviceLanguage); });
  }
  void AddLanguage(const char* id, const char* culture) {
    auto row = New<sharedlang::LanguageConfig>(root);
    row->id = id;
    row->enabled = true;
    row->defaultCulture = culture;
    config->languages.Add(row);
  }
  void AddText(const char* id, std::vector<std::pair<const char*, const char*>> languages) {
    auto row = New<Translation>(root);
    row->id = id;
    for (auto& [key, value] : languages) {
      auto words = New<sharedlang::LangStrings>(root);
      words->key = key;
      words->value = value;
      row->translations.Add(words);
    }
    config->translations.Add(row);
  }
  DrovikRoot root;
  Ptr<LangConfig> config = New<LangConfig>(root);
  Frames frames;
};

TEST_F(Languages, ATextWithoutWordsFallsBackToEnglishThenToWhatTheCallerSays) {
  Start("de");
  const struct {
    const char* id;
    Fallback fallback;
    const char* expected;
    const char* why;
  } cases[] = {
      {"play", {}, "Spielen", "the player's language"},
      {"songs-left", {}, "[num] songs left", "English"},
      {"silent", {}, "silent", "empty words count as found: English is not asked"},
      {"silent", "", "", "an empty answer is one"},
      {"missing", "Hello", "Hello", "no row"},
      {"missing", "", "missing", "no row, no answer"}};
  for (auto& c : cases) EXPECT_EQ(Lang::Tran(c.id, c.fallback), c.expected) << c.why;
  EXPECT_TRUE(Lang::HasTran("songs-left")) << "English counts";
  EXPECT_FALSE(Lang::HasTran("missing"));
}

TEST_F(Languages, TheFirstOneIsWhatTheDesktopPrefersAndTheGameHas) {
  AddLanguage("zh-cn", "zh-CN");
  AddLanguage("pt_BR", "pt-BR");
  Start("en");
  const struct {
    const char *language, *all, *messages, *lang, *expected;
  } cases[] = {
      {"en_US", "", "", "de_DE.UTF-8", "en"},
      {"fr:de:en", "", "", "fr_FR", "de"},
      {"", "de_AT@euro", "en_US", "en_US", "de"},
      {"", "", "de_DE", "en_US", "de"},
      {"", "C", "", "de_DE", "en"},
      {"", "", "", "zh_CN.UTF-8", "zh-cn"},
      {"", "", "", "pt_BR.UTF-8", "pt_BR"},
      {"", "", "", "", "en"}};
  for (const auto& c : cases) {
    setenv("LANGUAGE", c.language, /*replace=*/1);
    setenv("LC_ALL", c.all, /*replace=*/1);
    setenv("LC_MESSAGES", c.messages, /*replace=*/1);
    setenv("LANG", c.lang, /*replace=*/1);
    PlatformServices::Current().locale = std::move(PlatformServices::Desktop().locale);
    EXPECT_EQ(SwayLang::GetDeviceLanguage(), c.expected) << c.language << " " << c.all << " " << c.lang;
  }
  setenv("LANGUAGE", "en", /*replace=*/1);
  setenv("LANG", "en_US.UTF-8", /*replace=*/1);
  EXPECT_EQ(PlatformServices::Desktop().locale->Region(), "US") << "dates are written as there";
}

TEST_F(Languages, AWithdrawnLanguageGivesWayToThatOfTheDevice) {
  Lang::SetLanguage("de");
  const auto prefs = New<MemoryPrefsStorage>();
  prefs->SetString("Language", "de");
  SwayLang::Init(*config, prefs, [] { return std::string("en"); });
  EXPECT_EQ(Lang::Language(), "de");
  config->languages[1].enabled = false;
  SwayLang::Init(*config, prefs, [] { return std::string("en"); });
  EXPECT_EQ(Lang::Language(), "en");
  config->languages[0].enabled = false;  // the content offers none
  SwayLang::Init(*config, prefs, [] { return std::string("en"); });
  EXPECT_EQ(Lang::Language(), "de") << "the player's choice is still stored";
}

// The server's texts can be older than the game.
TEST_F(Languages, ATextThatTheServerLacksComesWithTheApp) {
  DrovikRoot shippedRoot;
  VantorLangConfigHandle handle(root, shippedRoot);
  handle.SetBaked(FromBytes<LangConfig>(ToBytes(*config), shippedRoot));
  config->translations.RemoveAt(0);  // "play"
  handle.Set(*config);
  handle.ApplyConfigToLang();
  EXPECT_EQ(Lang::Tran("play"), "Play");
}

TEST_F(Languages, NumbersAreWrittenAsTheLanguageWritesThem) {
  EXPECT_EQ(Lang::Number(1'200'000).ToString(), "1,200,000");
  EXPECT_EQ(Lang::Number(-7, 3).ToString(), "-007");
  EXPECT_EQ(Lang::Number(std::int64_t(9'000'000'000)).ToString(), "9,000,000,000");
  EXPECT_EQ(Lang::Percent(0.1234f, 1).ToString(), "12.3%");
  Lang::SetLanguage("de");
  EXPECT_EQ(Lang::Number(1'200'000).ToString(), "1.200.000");
  EXPECT_EQ(Lang::Number(0.5f).ToString(), "0,5");
  Lang::SetLanguage("tlh");
  EXPECT_EQ(Lang::Number(1'200).ToString(), "1.200") << "an unknown language keeps the signs";
}

TEST_F(Languages, DatesAreWrittenAsInTheDevicesRegionInItsOwnLanguageOnly) {
  auto& device = static_cast<ScriptedLocale&>(*PlatformServices::Current().locale);
  device.region = "US";
  Lang::SetLanguage("de");
  const DateTime day = DateTime::FromDate(2027, 3, 5);
  auto written = [&] { return ShortDate(day, Lang::Culture()); };
  EXPECT_EQ(written(), "05.03.27");
  Lang::SetLanguage("en");
  EXPECT_EQ(written(), "3/5/27");
}

TEST_F(Languages, OrdinalsAndTimeSpans) {
  const struct {
    int number;
    const char* text;
  } ordinals[] = {{1, "1st"},   {2, "2nd"},     {3, "3rd"}, {4, "4th"},  {12, "12th"},
                  {21, "21st"}, {111, "111th"}, {0, "0th"}, {-1, "-1th"}};
  for (auto& c : ordinals) EXPECT_EQ(Lang::Ordinal(c.number).ToString(), c.text);
  const struct {
    double seconds;
    TimeFormat format;
    const char* text;
  } spans[] = {
      {0, TimeFormat::Friendly, "0s"},
      {90, TimeFormat::Friendly, "1m 30s"},
      {3601, TimeFormat::Friendly, "1h"},
      {90'000, TimeFormat::Friendly, "1d 1h"},
      {-5, TimeFormat::Friendly, "-5s"},
      {184.005, TimeFormat::StopWatch, "03:04.005"},
      {7200, TimeFormat::StopWatch, "2:00:00.000"},
      {93'784.005, TimeFormat::StopWatch, "1:02:03:04.005"},
      {-1.5, TimeFormat::StopWatch, "-00:01.500"}};
  for (auto& c : spans) EXPECT_EQ(Lang::Timespan(TimeSpan::FromSeconds(c.seconds), c.format).ToString(), c.text);
}

TEST_F(Languages, OnlyEnglishOrdinalsDependOnTheLastDigit) {
  AddLanguage("fr", "fr-FR");
  AddText("ordinal-1", {{"en", "[num]st"}, {"fr", "[num]er"}});
  AddText("ordinal-4", {{"en", "[num]th"}, {"fr", "[num]e"}});
  const auto ordinals = [](const char* language) {
    Lang::SetLanguage(language);
    return Lang::Ordinal(1).ToString() + " " + Lang::Ordinal(21).ToString();
  };
  EXPECT_EQ(ordinals("fr"), "1er 21e");
  EXPECT_EQ(ordinals("de"), "1st 21st") << "German has no text here, so these are English";
}

TEST_F(Languages, TwoTextsAreFilledSideBySideAndForgottenOnesUsedAgain) {
  auto& first = SwayLang::GetTranslator("songs-left").Bind("num", 3);
  auto& second = SwayLang::GetTranslator("songs-left").Bind("num", 4);
  EXPECT_EQ(first.ToString(), "3 songs left");
  EXPECT_EQ(second.Write(/*setFree=*/false).ToString(), "4 songs left");
  EXPECT_EQ(&SwayLang::GetTranslator("play"), &first);
  EXPECT_NE(&SwayLang::GetTranslator("play"), &second) << "it stays reserved";
  frames.Run(1, 2.1f);
  first.Setup("play");
  EXPECT_EQ(&SwayLang::GetTranslator("play"), &second) << "nobody has given it back";
}

TEST_F(Languages, ALabelFollowsTheLanguageUnlessItWasFilled) {
  DiContainer services;
  services.Bind<Signal<LocalisationChangedEvent>>();
  services.Initialize();
  auto label = [&](auto fill) {
    auto* text = SceneObject::Create("Label")->AddComponent<SwayText>();
    text->SetLocalisedKey("play");
    fill(*text);
    services.Inject(*text);
    return text;
  };
  auto* untouched = label([](SwayText&) {});
  auto* filled = label([](SwayText& text) { text.SetLoc(1200); });
  EXPECT_EQ(untouched->Text() + " " + filled->Text(), "Play 1,200");
  Lang::SetLanguage("de");
  services.Resolve<Signal<LocalisationChangedEvent>>()->Dispatch({});
  EXPECT_EQ(untouched->Text(), "Spielen");
  EXPECT_EQ(filled->Text(), "1,200");
  untouched->SetLoc(static_cast<const Translation*>(nullptr));
  EXPECT_EQ(untouched->Text() + untouched->LocalisedKey(), "play") << "no words, but the key";
}

}  // namespace

}  // namespace lumaro
