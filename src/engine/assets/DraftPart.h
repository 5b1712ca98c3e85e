#pragma once
#include "engine/scene/TemplateValue.h"

namespace engine::draft {

// Pieces of a template's text.
TemplateValue Empty(TemplateValue::Kind kind);
TemplateValue Text(std::string_view text);
TemplateValue Numbers(std::initializer_list<float> numbers);
void Put(TemplateValue& record, std::string_view name, TemplateValue value);

// One object of a generated template.
struct DraftPart {
  std::string name, use;
  Vec2 size;  // zero: nothing to be seen
  bool active = true;
  TemplateValue rect = Empty(TemplateValue::Record), set = rect;
  TemplateValue components = Empty(TemplateValue::List), children = components;

  void AddComponent(std::string_view type, TemplateValue fields);
  void Add(const DraftPart& child) { children.values.push_back(child.Text()); }
  void AddInLines(std::vector<DraftPart> parts);  // from the top left, each line as long as the screen is wide
  void Stretch();                                 // over all of its parent
  void FitScreen();                               // gets its size, and is made smaller where that is too large
  TemplateValue Text() const;
};

}  // namespace engine::draft
