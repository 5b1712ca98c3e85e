#pragma once
#include "game/text/SwayLang.h"
#include "model/assets.fwd.h"
#include "model/config/interface.fwd.h"

namespace lumaro {

// Opens a popup with a title and a text. OnAcknowledged is called when the player closes it.
//   eventBus->Fire(ShowPopupEvent{.TranslationTitle = title, .TranslationDescription = text});
struct ShowPopupEvent {
  Ptr<assets::EngineAsset> PrefabAsset;  // null: the default popup
  const Translation* TranslationTitle = nullptr;
  const Translation* TranslationDescription = nullptr;
  Callback<> OnAcknowledged;
  bool DisableBlurBackground = false;
};

// Opens a popup with up to three buttons. If a Loc field is set, it is used instead of the plain text.
struct ShowPopupWithButtonsEvent {
  struct Button {
    std::string Text{};
    SwayLangTranslator* Loc = nullptr;
    Callback<> Action{};
    bool ActionAfterClose = false;  // false: calls Action when the button is pressed
    bool IsThere() const { return Loc || !Text.empty(); }
  };

  Ptr<assets::EngineAsset> PrefabAsset;
  std::string Title, Description;
  SwayLangTranslator *TitleLoc = nullptr, *DescriptionLoc = nullptr;
  Button ButtonA, ButtonB, ButtonC;
  std::string AnalayticsTrackingName;
  int ErrorCode = 0;  // only shown by the popup for errors; 0: none
  bool DisableBlurBackground = false;
  bool DisableBackButton = false;  // true: the player must choose a button, because the caller waits for it
  Func<bool> IsOutdated;           // the popup closes by itself as soon as this returns true
  // Called if the game closes such a popup before the player has chosen. By default, this is the action of ButtonA.
  Callback<> ClosedByGame;

  // Returns a message with an OK button. The ids are those of texts.
  static ShowPopupWithButtonsEvent Message(const std::string& titleId, const std::string& textId) {
    ShowPopupWithButtonsEvent message;
    message.TitleLoc = &SwayLang::GetTranslator(titleId);
    message.DescriptionLoc = &SwayLang::GetTranslator(textId);
    message.ButtonA.Loc = &SwayLang::GetTranslator("button-ok");
    return message;
  }

  // Returns a copy with plain texts instead of translators. Use it to store a request, because the translators are
  // reused after the call.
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

// Opens a popup with an explanation from the configuration. It is fired on the event bus.
struct ShowInfoPopup {
  Ptr<config::PopupText> PopupText;
};

}  // namespace lumaro
