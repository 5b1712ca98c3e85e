#pragma once
#include "engine/scene/TemplateValue.h"

namespace engine::draft {

// Functions that build the values of a template.
TemplateValue Empty(TemplateValue::Kind kind);
TemplateValue Text(std::string_view text);
TemplateValue Numbers(std::initializer_list<float> numbers);
void Put(TemplateValue& record, std::string_view name, TemplateValue value);

// One object of a generated template.
struct DraftPart {
  std::string name, use;
  Vec2 size;  // zero: the object is not visible
  bool active = true;
  TemplateValue rect = Empty(TemplateValue::Record), set = rect;
  TemplateValue components = Empty(TemplateValue::List), children = components;

  void AddComponent(std::string_view type, TemplateValue fields);
  void Add(DraftPart child) { children.values.push_back(std::move(child).Text()); }
  void AddInLines(std::vector<DraftPart> parts);  // in rows from the top left, which are as wide as the screen
  void Stretch();                                 // fills the parent
  void FitScreen();                               // takes the screen's size, or shrinks to it if it is larger
  TemplateValue Text() &&;                        // moves the values out, because they contain all parts below
};

}  // namespace engine::draft
