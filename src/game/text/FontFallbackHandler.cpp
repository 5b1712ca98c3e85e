#include "game/text/FontFallbackHandler.h"

#include "engine/assets/Resources.h"
#include "game/config/Config.h"
#include "game/text/SwayText.h"
#include "model/assets.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/fontfallbackconfig.h"

namespace lumaro {

static constexpr auto kFallbackChannel = "Fonts";
static constexpr int kAlreadyInitialising = 2703;

bool FontFallbackHandler::ShouldFallbackFontsEnabled() const {
  return Config::GameConfig().Config->EnableFallbackFonts && allowedByScaling;
}

Task<> FontFallbackHandler::ReInitialiseForSession(bool deviceCanAffordIt) {
  allowedByScaling = deviceCanAffordIt;
  return SetupFallbackFonts();
}

void FontFallbackHandler::ResetForRestart() {
  if (!ShouldFallbackFontsEnabled()) ResetFallbackFonts();
}

Task<> FontFallbackHandler::SetupFallbackFonts() {
  if (initialising)
    Logger::ErrorCh(
        "UI", kAlreadyInitialising, "Trying to initialise fallback fonts whilst in the process of initialising them");
  if (!ShouldFallbackFontsEnabled()) co_return ResetFallbackFonts();
  const Ptr<fontfallbackconfig::FontConfig> settings = Config::Handles().FontFallbackConfigHandle->Data().fontConfig;
  if (fallbackFontsEnabled || !settings) co_return;
  fallbackFontsEnabled = true;
  initialising = true;
  Logger::LogCh(kFallbackChannel, "Setting up fallback fonts");
  fallbackFonts = CreateFallbackFonts(settings->preferredFallbackFontsAndroid, Font::DeviceFonts());
  SetGlobalFallbackFont();
  const std::vector<EngineAsset*> fonts = settings->fonts();
  co_await SetFallbackForFonts({fonts.begin(), fonts.end()});
  initialising = false;
  localisationChangedEvent->Dispatch({});
}

void FontFallbackHandler::SetGlobalFallbackFont() {
  for (const Ref<Font>& font : fallbackFonts) {
    Font::GlobalFallbacks().push_back(font);
    Logger::LogCh(kFallbackChannel, Concat("Adding font to fallback list: ", font->Name()));
  }
}

Task<> FontFallbackHandler::SetFallbackForFonts(std::vector<Ptr<EngineAsset>> assets) {
  for (const Ptr<EngineAsset>& asset : assets) {
    if (!asset) continue;
    co_await drovikAssetLoader->LoadAsyncCoroutine(
        asset, {this, [this](const ObjectLoadResult<EngineObject>& result) {
                  auto* font = As<Font>(result.Object);
                  if (!font) return;
                  std::ranges::copy(fallbackFonts, std::back_inserter(font->fallbacks));
                  modifiedFonts.emplace_back(font);
                }});
  }
}

std::vector<std::string> FontFallbackHandler::ChooseFiles(
    const std::vector<std::string>& preferred, const std::vector<std::string>& deviceFonts) {
  std::vector<std::string> chosen;
  for (const std::string& fragment : preferred) {
    auto found =
        std::ranges::find_if(deviceFonts, [&](const std::string& path) { return path.find(fragment) != path.npos; });
    if (found != deviceFonts.end()) chosen.push_back(*found);
  }
  return chosen;
}

std::vector<Ref<Font>> FontFallbackHandler::CreateFallbackFonts(
    const std::vector<std::string>& preferred, const std::vector<std::string>& deviceFonts) {
  std::vector<Ref<Font>> fonts;
  const auto add = [&](const std::string& path) {
    Ref<Font> font = Font::FromFile(path);
    Logger::LogCh(
        kFallbackChannel,
        font ? Concat("Creating fallback font: ", font->Name()) : Concat("Failed creating fallback font: ", path));
    if (font) fonts.push_back(font);
  };
  for (const std::string& path : ChooseFiles(preferred, deviceFonts)) add(path);
  if (fonts.empty() && !deviceFonts.empty()) add(deviceFonts[0]);
  return fonts;
}

void FontFallbackHandler::ResetFallbackFonts() {
  Logger::LogCh(kFallbackChannel, "Clearing all fallback fonts");
  if (!std::exchange(fallbackFontsEnabled, false)) return;
  if (!fallbackFonts.empty()) Resources::UnloadUnusedAssets();
  for (const Ref<Font>& fallback : std::exchange(fallbackFonts, {})) {
    std::erase(Font::GlobalFallbacks(), fallback);
    for (const Ref<Font>& font : modifiedFonts)
      if (font) std::erase(font->fallbacks, fallback);
  }
  modifiedFonts.clear();
}

}  // namespace lumaro
