#pragma once
#include "engine/ui/Font.h"
#include "game/assets/DrovikAssetLoader.h"

namespace lumaro {

struct LocalisationChangedEvent;

// Names of players and texts from the server can have any letter. Those that the game's fonts lack are taken from fonts
// of the device, which FontFallbackConfig names by a part of their files' names.
class FontFallbackHandler final : public Object {
 public:
  Task<> Initialise() { return SetupFallbackFonts(); }
  Task<> ReInitialiseForSession(bool deviceCanAffordIt);
  void ResetForRestart();  // they stay while they are allowed

  // The first file for each of the fragments; where none fits, the first file of all.
  static std::vector<std::string> ChooseFiles(
      const std::vector<std::string>& preferred, const std::vector<std::string>& deviceFonts);

 private:
  bool ShouldFallbackFontsEnabled() const;
  Task<> SetupFallbackFonts();
  Task<> SetFallbackForFonts(std::vector<Ptr<EngineAsset>> assets);
  void SetGlobalFallbackFont();
  void CreateFallbackFonts(const std::vector<std::string>& preferred);
  void ResetFallbackFonts();

  Inject<DrovikAssetLoader> drovikAssetLoader;
  Inject<Signal<LocalisationChangedEvent>> localisationChangedEvent;
  std::vector<Ref<Font>> fallbackFonts;  // of the device
  std::vector<Ref<Font>> modifiedFonts;  // of the game, which have been given them
  bool allowedByScaling = true, initialising = false, fallbackFontsEnabled = false;
};

}  // namespace lumaro
