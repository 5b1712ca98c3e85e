#pragma once
#include "engine/ui/InputField.h"
#include "game/frontend/songcollection/filters/ClientSongListSearch.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class UIButton;
struct SongCollection_ClearSearchEvent;

// The search field. The list of songs is updated after each typed letter.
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
  Ref<SceneObject> emptySign;  // shown in place of the clear button while the field is empty

 public:
  using Authored =
      Fields<Component, &SongCollection_SearchElement::inputField,
             &SongCollection_SearchElement::inputFilledClearButton, &SongCollection_SearchElement::emptySign>;
};

}  // namespace lumaro
