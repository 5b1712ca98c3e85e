#pragma once
#include "engine/ui/Font.h"
#include "game/assets/DrovikAssetLoader.h"

namespace lumaro {

struct LocalisationChangedEvent;

// Players' names and texts from the server can contain any letter. Letters that the game's fonts lack are drawn with
// fonts of the device. FontFallbackConfig lists these fonts by parts of their file names.
class FontFallbackHandler final : public Object {
 public:
  Task<> Initialise() { return SetupFallbackFonts(); }
  Task<> ReInitialiseForSession(bool deviceCanAffordIt);
  void ResetForRestart();  // removes the device's fonts, unless they are still allowed

  // Returns the first file that matches each name part.
  static std::vector<std::string> ChooseFiles(
      const std::vector<std::string>& preferred, const std::vector<std::string>& deviceFonts);
  // Reads these files. If none can be read, reads the first file of the device.
  static std::vector<Ref<Font>> CreateFallbackFonts(
      const std::vector<std::string>& preferred, const std::vector<std::string>& deviceFonts);

 private:
  bool ShouldFallbackFontsEnabled() const;
  Task<> SetupFallbackFonts();
  Task<> SetFallbackForFonts(std::vector<Ptr<EngineAsset>> assets);
  void SetGlobalFallbackFont();
  void ResetFallbackFonts();

  Inject<DrovikAssetLoader> drovikAssetLoader;
  Inject<Signal<LocalisationChangedEvent>> localisationChangedEvent;
  std::vector<Ref<Font>> fallbackFonts;  // fonts of the device
  std::vector<Ref<Font>> modifiedFonts;  // fonts of the game that use them as fallbacks
  bool allowedByScaling = true, initialising = false, fallbackFontsEnabled = false;
};

}  // namespace lumaro
