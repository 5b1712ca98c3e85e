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

// The season's panel: its name, number, remaining time, songs, and the emojis and calling cards that it gives. All
// parts are optional in the template.
class SeasonElement final : public UIElement {
 public:
  struct RefreshOptions {
    bool RefreshCarousel;
    static RefreshOptions Default() { return {.RefreshCarousel = true}; }
  };

  static std::string GetLocalisedName(const logic::LiveOpsSeasonTemplate* season);
  static void ShowTimeLeft(TimeElement& timer, const logic::LiveOpsSeasonTemplate& season,
                           const config::SeasonSettingsTemplate& settings);

  bool TryRefresh(RefreshOptions options = RefreshOptions::Default());  // false: nothing has changed
  void Refresh(RefreshOptions options = RefreshOptions::Default());
  void Cleanup();  // releases the header; call TryRefresh() to load it again

  SongCarouselView* SongCarousel() const;  // the panel's own carousel, or the header's; can be null
  void PauseCarouselBehaviour(bool pause);
  void ToggleCarouselAudio(bool previewActiveSong);

  // For screens that play the music of only one of several carousels.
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
  bool isCarouselPaused = false, isCarouselHeard = true;  // stored for a header that loads later

 public:
  using Self = SeasonElement;
  using Authored =
      Fields<UIElement, &Self::state, &Self::headerFiller, &Self::seasonNameTxt, &Self::seasonSubtitleTxt,
             &Self::rewardsDescriptionLabel, &Self::timeLeft, &Self::songCarousel, &Self::streamablePanelMotifImage,
             &Self::streamableEmojis, &Self::callingCardElements>;
};

}  // namespace lumaro
