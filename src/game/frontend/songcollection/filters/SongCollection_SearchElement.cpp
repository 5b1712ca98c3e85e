#include "game/frontend/songcollection/filters/SongCollection_SearchElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void SongCollection_SearchElement::OnInjected() {
  inputField->OnValueChanged.Add(this, &SongCollection_SearchElement::SetSearch);
  AutoSignalDetach::Add(
      *clearSearch, {this, [this](SongCollection_ClearSearchEvent) { inputField->SetText(""); }}, *this);
  inputFilledClearButton->AddListener(
      {this, [this] {
         inputField->SetText("");
         inputField->Select();  // keeps the keyboard open
       }});
}

void SongCollection_SearchElement::SetSearch(const std::string& searchTerm) {
  inputFilledClearButton->Owner()->SetActive(!searchTerm.empty());
  emptySign->SetActive(searchTerm.empty());
  searched->Dispatch({search->FindBeatmapsContainingText(searchTerm)});
}

}  // namespace lumaro
