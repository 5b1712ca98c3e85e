#include "game/devtools/console/canvas/OVConsoleUISearch.h"

#include "engine/ui/InputField.h"

namespace lumaro {

void OVConsoleUISearch::OnCreated() {
  Owner()->SetActive(false);
  if (searchInputField) searchInputField->OnEndEdit.Add(this, &OVConsoleUISearch::InputFieldOnEndEdit);
}

void OVConsoleUISearch::SetState(const OVConsoleState& state) {
  Owner()->SetActive(state.CurrentConsoleMenu() == ConsoleMenu::Search);
  if (!searchInputField || searchInputField->IsFocused()) return;  // the user is still typing
  searchInputField->SetText(state.SearchTerm);
  if (ActiveInHierarchy()) searchInputField->Select();
}

}  // namespace lumaro
