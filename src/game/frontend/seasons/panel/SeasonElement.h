#pragma once
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"
#include "logic/seasons/UserSeasons.h"

namespace lumaro {

class CallingCardElement;
class FlowMultiToggle;
class Season_HeaderFiller;
class SeasonsFrontEnd;
class SongCarouselView;
class StreamableEmoji;
class StreamableImageUI;
class SwayText;
class TimeElement;

// The season's panel: its name, number and time left, its songs, and the emojis and calling cards that it gives.
// It fills whichever of its parts a template has.
class SeasonElement final : public UIElement {
 public:
  struct RefreshOptions {
    bool RefreshCarousel;
    static RefreshOptions Default() { return {.RefreshCarousel = true}; }
  };

  static std::string GetLocalisedName(const logic::LiveOpsSeasonTemplate* season);
  static void ShowTimeLeft(TimeElement& timer, const logic::LiveOpsSeasonTemplate& season,
                           const config::SeasonSettingsTemplate& settings);

  bool TryRefresh(RefreshOptions options = RefreshOptions::Default());  // false: the season's state has not changed
  void Refresh(RefreshOptions options = RefreshOptions::Default());
  void Cleanup();  // releases the header; the next TryRefresh refreshes

  SongCarouselView* SongCarousel() const;  // its own, else the header's; may be none
  void PauseCarouselBehaviour(bool pause);
  void ToggleCarouselAudio(bool previewActiveSong);

  // For screens on which only one of several carousels is heard.
  bool TestRequiresAudioFocus() const;
  void HandleAudioFocusStart();
  void HandleAudioFocusEnd() { ToggleCarouselAudio(/*previewActiveSong=*/false); }

  Callback<> SeasonBoxButtonClickCallback;

 private:
  void ShowState();
  void ShowCosmetics(const logic::LiveOpsSeasonTemplate& season);
  void ApplyCarouselState();

  Inject<SeasonsFrontEnd> seasonsFrontEnd;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserSeasons> userSeasons;

  Ref<FlowMultiToggle> state;  // "inactive", "active", "locked", "premiumActive", "maxLevel"
  Ref<Season_HeaderFiller> headerFiller;
  Ref<SwayText> seasonNameTxt, seasonSubtitleTxt, rewardsDescriptionLabel;
  Ref<TimeElement> timeLeft;
  Ref<SongCarouselView> songCarousel;
  Ref<StreamableImageUI> streamablePanelMotifImage;
  std::vector<Ref<StreamableEmoji>> streamableEmojis;
  std::vector<Ref<CallingCardElement>> callingCardElements;

  std::optional<int> lasthash;
  bool isCarouselPaused = false, isCarouselHeard = true;  // kept for a header that loads later

 public:
  using Self = SeasonElement;
  using Authored =
      Fields<UIElement, &Self::state, &Self::headerFiller, &Self::seasonNameTxt, &Self::seasonSubtitleTxt,
             &Self::rewardsDescriptionLabel, &Self::timeLeft, &Self::songCarousel, &Self::streamablePanelMotifImage,
             &Self::streamableEmojis, &Self::callingCardElements>;
};

}  // namespace lumaro
