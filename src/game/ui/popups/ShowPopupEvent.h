#pragma once
#include "game/text/SwayLang.h"
#include "model/assets.fwd.h"
#include "model/config.fwd.h"

namespace lumaro {

// Tells the player something, from anywhere: a title, a text, and at most what happens once it has been read.
//   eventBus->Fire(ShowPopupEvent{.TranslationTitle = title, .TranslationDescription = text});
struct ShowPopupEvent {
  Ptr<assets::EngineAsset> PrefabAsset;  // none: the usual popup
  const Translation* TranslationTitle = nullptr;
  const Translation* TranslationDescription = nullptr;
  Callback<> OnAcknowledged;
  bool DisableBlurBackground = false;
};

// The same with up to three buttons. A translator goes before the plain text beside it.
struct ShowPopupWithButtonsEvent {
  struct Button {
    std::string Text{};
    SwayLangTranslator* Loc = nullptr;
    Callback<> Action{};
    bool ActionAfterClose = false;  // else with the tap
    bool IsThere() const { return Loc || !Text.empty(); }
  };

  Ptr<assets::EngineAsset> PrefabAsset;
  std::string Title, Description;
  SwayLangTranslator *TitleLoc = nullptr, *DescriptionLoc = nullptr;
  Button ButtonA, ButtonB, ButtonC;
  std::string AnalayticsTrackingName;
  int ErrorCode = 0;  // shown by the popup for errors; 0: none
  bool DisableBlurBackground = false;
  bool DisableBackButton = false;  // the back key leaves it open

  // Translators are only lent for a moment. Whoever keeps the request keeps this, which has their words in their place.
  ShowPopupWithButtonsEvent WithFinishedWords() const {
    auto finish = [](SwayLangTranslator*& translator, std::string& words) {
      if (translator) words = std::exchange(translator, nullptr)->ToString();
    };
    ShowPopupWithButtonsEvent copy = *this;
    finish(copy.TitleLoc, copy.Title);
    finish(copy.DescriptionLoc, copy.Description);
    for (Button* button : {&copy.ButtonA, &copy.ButtonB, &copy.ButtonC}) finish(button->Loc, button->Text);
    return copy;
  }
};

// on the event bus: what a text of the configuration explains
struct ShowInfoPopup {
  Ptr<config::PopupText> PopupText;
};

}  // namespace lumaro
