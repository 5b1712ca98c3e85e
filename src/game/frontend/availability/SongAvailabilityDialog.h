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

// Some songs, each in a row. A cover that may no longer be shown is left out.
class SongsDisabled_SongListFiller final : public Component {
 public:
  void Setup(const std::vector<config::BeatmapTemplate*>& beatmaps);

 private:
  Inject<EngineFactory> engineFactory;
  Ref<SongInfoElement> songListItemPrefab;
  Ref<LayoutElement> window;  // as high as its rows; with many it scrolls
  std::vector<Ref<SongInfoElement>> entries;

 public:
  using Authored =
      Fields<Component, &SongsDisabled_SongListFiller::songListItemPrefab, &SongsDisabled_SongListFiller::window>;
};

// News about songs of the player, with one button. The back key means the same.
class SongAvailabilityDialog : public UIDialog {
 public:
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
