#pragma once
#include "engine/ui/InputField.h"
#include "game/frontend/songcollection/filters/ClientSongListSearch.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class UIButton;
struct SongCollection_ClearSearchEvent;

// The search field: the list follows every letter.
class SongCollection_SearchElement final : public UIElement {
 public:
  void OnInjected() override;

 private:
  void SetSearch(const std::string& searchTerm);

  Inject<ClientSongListSearch> search;
  Inject<Signal<SongCollection_SearchEvent>> searched;
  Inject<Signal<SongCollection_ClearSearchEvent>> clearSearch;
  Ref<InputField> inputField;
  Ref<UIButton> inputFilledClearButton;
  Ref<SceneObject> emptySign;  // stands in the button's place while there is nothing to clear

 public:
  using Authored =
      Fields<Component, &SongCollection_SearchElement::inputField,
             &SongCollection_SearchElement::inputFilledClearButton, &SongCollection_SearchElement::emptySign>;
};

}  // namespace lumaro
