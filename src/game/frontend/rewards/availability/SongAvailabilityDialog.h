#pragma once
#include "game/ui/screens/UIDialog.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class GachaBoxSystem;
class SongRemovalSystem;
class SongRemovedTransactionStep;
class SongsDisabledTransactionStep;
class SongsReenabledTransactionStep;
}  // namespace lumaro::logic

namespace lumaro {

class Face;
class SongInfoElement;
class UIButton;

// A list of songs, one row each. Covers that may no longer be shown are left out.
class SongsDisabled_SongListFiller final : public Component {
 public:
  void Setup(const std::vector<config::BeatmapTemplate*>& beatmaps);

 private:
  Inject<EngineFactory> engineFactory;
  Ref<SongInfoElement> songListItemPrefab;
  Ref<LayoutElement> window;  // as high as its rows; a long list scrolls
  std::vector<Ref<SongInfoElement>> entries;

 public:
  using Authored =
      Fields<Component, &SongsDisabled_SongListFiller::songListItemPrefab, &SongsDisabled_SongListFiller::window>;
};

// Tells the player that songs have become unavailable or available again. The back key does the same as the button.
class SongAvailabilityDialog : public UIDialog {
 public:
  RectTransform& ButtonPlace() const;
  void OnInjected() override;

 protected:
  Ref<Face> face;
  Ref<SongsDisabled_SongListFiller> songListFiller;
  Ref<UIButton> button;

 public:
  using Authored = Fields<UIDialog, &SongAvailabilityDialog::face, &SongAvailabilityDialog::songListFiller,
                          &SongAvailabilityDialog::button>;
};

class SongRemovedDialog final : public SongAvailabilityDialog {
 public:
  void Setup(const logic::SongRemovedTransactionStep& step);

 private:
  Inject<logic::GachaBoxSystem> gachaBoxes;
};

class SongsDisabledDialog final : public SongAvailabilityDialog {
 public:
  void Setup(const logic::SongsDisabledTransactionStep& step);

 private:
  Inject<logic::SongRemovalSystem> songRemoval;
};

class SongsEnabledDialog final : public SongAvailabilityDialog {
 public:
  void Setup(const logic::SongsReenabledTransactionStep& step);
};

}  // namespace lumaro
