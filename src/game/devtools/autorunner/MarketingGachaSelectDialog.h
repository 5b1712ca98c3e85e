#pragma once
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class DynamicContextImage;
class SwayText;
class UIButton;

// A box in MarketingGachaSelectDialog.
class MarketingGachaSelectDialogElement final : public Component {
 public:
  void Setup(const Ptr<config::GachaBoxTemplate>& gachaBoxTemplate, Callback<int> selectedCallback);

 private:
  Ref<SwayText> title;
  Ref<UIButton> button;
  Ref<DynamicContextImage> gachaImage;

 public:
  using Self = MarketingGachaSelectDialogElement;
  using Authored = Fields<Component, &Self::title, &Self::button, &Self::gachaImage>;
};

// Selects the box that is opened in a marketing film. The dialog lists all boxes that have a picture.
class MarketingGachaSelectDialog final : public UIDialog {
 public:
  // Sets the song that the box will contain. With null the box chooses a song as usual.
  void SetUp(const Ptr<config::BeatmapTemplate>& beatmap) { beatmapTemplate = beatmap; }
  Callback<int, int> SelectedGacha;  // the ids of the box and of the song; 0: no song
  void OnInjected() override;

 private:
  void AddSetting(const Ptr<config::GachaBoxTemplate>& gachaBoxTemplate);
  void Selected(int gachaBoxId);

  Ref<MarketingGachaSelectDialogElement> gachaSelectDialogElement;
  Ref<UIButton> closeButton;
  Ptr<config::BeatmapTemplate> beatmapTemplate;

 public:
  using Self = MarketingGachaSelectDialog;
  using Authored = Fields<UIDialog, &Self::gachaSelectDialogElement, &Self::closeButton>;
};

}  // namespace lumaro
