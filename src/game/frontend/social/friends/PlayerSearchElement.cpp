#include "game/frontend/social/friends/PlayerSearchElement.h"

#include "core/text/CharUtils.h"
#include "engine/ui/InputField.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/services/social/SocialEvents.h"
#include "game/text/Lang.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/profile/PlayerNaming.h"
#include "model/config/campaign.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

void PlayerSearchElement::OnInjected() {
  inputField->OnValueChanged.Add(this, &PlayerSearchElement::OnTyped);
  inputField->OnSubmitted.Add({this, [this](const std::string&) { DoSearch(); }});
  inputFilledClearButton->AddListener(
      {this, [this] {
         inputField->SetText("");
         inputField->Select();
       }});
  // Not cleared at once, because the row is still handling the tap.
  addFriend->Add({this, [this](const AddFriendEvent&) { wantsToClear = true; }});
}

void PlayerSearchElement::OnUpdate() {
  if (std::exchange(wantsToClear, false)) inputField->SetText("");
  if (!searchingTerm.empty())
    ShowStatus(Lang::Tran(connection->ServerAnswers() ? "social-search-busy" : "error-title-110"));
  if (waitTimer && (*waitTimer -= FrameClock::Current().DeltaTime()) < 0) DoSearch();
}

void PlayerSearchElement::OnTyped(const std::string& text) {
  inputFilledClearButton->Owner()->SetActive(!text.empty());
  searchingTerm.clear();
  ShowStatus("");
  waitTimer.reset();
  if (text.empty()) searchResults->Dispatch({});  // an empty result ends the search
  else waitTimer = gameConfig->TopOfFunnelConfig->SocialConfig->PlayerSearchTimeout;
}

void PlayerSearchElement::DoSearch() {
  waitTimer.reset();
  const std::string term = ToLower(TrimWhitespace(inputField->Text()));
  if (term.empty()) return;
  if (!namingUtils->IsValid(term)) return ShowStatus(WhatIsWrongWith(term));
  searchingTerm = term;
  searchPlayer->Dispatch({term, {this, &PlayerSearchElement::OnResults}});
}

void PlayerSearchElement::OnResults(const SearchPlayersByNameResultsEvent& results) {
  if (results.searchTerm != searchingTerm) return;
  searchingTerm.clear();
  ShowStatus("");
  searchResults->Dispatch(results);
}

std::string PlayerSearchElement::WhatIsWrongWith(const std::string& term) const {
  using enum logic::PlayerNamingUtils::ValidState;
  switch (namingUtils->GetValidState(term)) {
    case Invalid_TooShort:
      return SwayLang::GetTranslator("player-search-too-short")
          .Bind("minCharacters", namingUtils->MinLength())
          .ToString();
    case Invalid_TooLong:
      return SwayLang::GetTranslator("player-search-too-long")
          .Bind("maxCharacters", namingUtils->MaxLength())
          .ToString();
    case Invalid_Characters: return Lang::Tran("player-search-invalid-characters");
    default: return Lang::Tran("player-search-no-name-entered");
  }
}

void PlayerSearchElement::ShowStatus(const std::string& text) {
  searchStatus->SetLocalisedText(text);
  searchStatus->Owner()->SetActive(!text.empty());
}

}  // namespace lumaro
