#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

// Gives all surfaces below its object a row of colours of their own, for example those of a venue. Without a row they
// have the colours of the selected song, like all others. Surfaces that are moved here or away change their colours.
class OwnPapers final : public Component {
 public:
  const std::string& PapersName() const { return papers; }
  void SetPapers(std::string_view name);  // see PapersNamed; empty: none

 private:
  std::string papers;

 public:
  using Authored = Fields<Component, &OwnPapers::papers>;
};

}  // namespace lumaro
