#include "engine/assets/DraftPart.h"

namespace engine::draft {

// The size of the screen that canvases are designed for.
static constexpr float kWidth = 1080, kHeight = 1920, kSpace = 24;

TemplateValue Empty(TemplateValue::Kind kind) {
  TemplateValue value;
  value.kind = kind;
  return value;
}

TemplateValue Text(std::string_view text) {
  TemplateValue value = Empty(TemplateValue::Text);
  value.text = text;
  return value;
}

TemplateValue Numbers(std::initializer_list<float> numbers) {
  TemplateValue value = Empty(TemplateValue::List);
  for (float number : numbers) {
    value.values.push_back(Empty(TemplateValue::Number));
    value.values.back().number = number;
  }
  return value;
}

void Put(TemplateValue& record, std::string_view name, TemplateValue value) {
  record.names.emplace_back(name);
  record.values.push_back(std::move(value));
}

void DraftPart::AddComponent(std::string_view type, TemplateValue fields) {
  TemplateValue component = Empty(TemplateValue::Record);
  Put(component, "type", draft::Text(type));
  if (!fields.names.empty()) Put(component, "fields", std::move(fields));
  components.values.push_back(std::move(component));
}

void DraftPart::AddInLines(std::vector<DraftPart> parts) {
  Vec2 at{kSpace, kSpace};
  float lineHeight = 0;
  for (DraftPart& part : parts) {
    if (part.size != Vec2()) {
      if (at.x > kSpace && at.x + part.size.x > kWidth) {
        at = {kSpace, at.y + lineHeight + kSpace};
        lineHeight = 0;
      }
      for (std::string_view corner : {"anchorMin", "anchorMax", "pivot"}) Put(part.rect, corner, Numbers({0, 1}));
      Put(part.rect, "anchoredPosition", Numbers({at.x, -at.y, 0}));
      Put(part.rect, "sizeDelta", Numbers({part.size.x, part.size.y}));
      at.x += part.size.x + kSpace;
      lineHeight = std::max(lineHeight, part.size.y);
      size = {std::max(size.x, at.x), std::max(size.y, at.y + lineHeight + kSpace)};
    }
    Add(std::move(part));
  }
}

void DraftPart::Stretch() {
  rect = Empty(TemplateValue::Record);
  Put(rect, "anchorMin", Numbers({0, 0}));
  Put(rect, "anchorMax", Numbers({1, 1}));
  Put(rect, "sizeDelta", Numbers({0, 0}));
}

void DraftPart::FitScreen() {
  if (size == Vec2()) return;
  Put(rect, "sizeDelta", Numbers({size.x, size.y}));
  float scale = std::min({1.0f, kWidth / size.x, kHeight / size.y});
  if (scale < 1) Put(rect, "scale", Numbers({scale, scale, 1}));
}

TemplateValue DraftPart::Text() && {
  TemplateValue object = Empty(TemplateValue::Record);
  Put(object, "name", draft::Text(name));
  if (!use.empty()) Put(object, "use", draft::Text(use));
  if (!set.names.empty()) Put(object, "set", std::move(set));
  Put(object, "rect", std::move(rect));
  if (!active) Put(object, "active", Empty(TemplateValue::Bool));
  if (!components.values.empty()) Put(object, "components", std::move(components));
  if (!children.values.empty()) Put(object, "children", std::move(children));
  return object;
}

}  // namespace engine::draft
