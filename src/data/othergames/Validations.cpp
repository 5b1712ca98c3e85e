#include "data/othergames/Validations.h"

#include "data/DrovikGuid.h"
#include "data/List.h"

namespace kestrun {

std::string FailedValidation::ToString() const {
  return Concat("FieldPath: ", FieldPath, ", ExpectedValue: ", ExpectedValue.value_or(""), ", ActualValue: ",
                ActualValue.value_or(""), ", Message: ", Message, ", Context: ", Context ? Context->Type().name : "");
}

namespace {

template <class T>
const T& At(const char* at) {
  return *reinterpret_cast<const T*>(at);
}

std::string TextOf(const char* at, const FieldInfo& field) {
  switch (field.kind) {
    case FieldKind::Int32:
    case FieldKind::ZigZag32: return Concat(At<std::int32_t>(at));
    case FieldKind::UInt32: return Concat(At<std::uint32_t>(at));
    case FieldKind::Int64:
    case FieldKind::ZigZag64: return Concat(At<std::int64_t>(at));
    case FieldKind::UInt64: return Concat(At<std::uint64_t>(at));
    case FieldKind::Float: return Concat(At<float>(at) + 0.0f);  // turns minus zero into zero
    case FieldKind::Double: return Concat(At<double>(at) + 0.0);
    case FieldKind::Bool: return Concat(*at != 0);
    case FieldKind::String: return At<std::string>(at);
    case FieldKind::Guid: return At<DrovikGuid>(at).ToString();
    case FieldKind::Bytes: {
      auto& bytes = At<std::optional<std::vector<std::uint8_t>>>(at);
      return bytes ? std::string(bytes->begin(), bytes->end()) : "null";
    }
    case FieldKind::Enum: {
      std::uint32_t value =
          field.width == 1   ? At<std::uint8_t>(at)
          : field.width == 2 ? At<std::uint16_t>(at)
                             : At<std::uint32_t>(at);
      std::string_view name = field.enumeration->NameOf(value);
      return name.empty() ? Concat(value) : std::string(name);
    }
    case FieldKind::Item: break;
  }
  return {};
}

std::vector<std::string> TextsOf(const char* at, const FieldInfo& field) {
  std::vector<std::string> texts;
  const char* element = static_cast<const char*>(field.vector->data(const_cast<char*>(at)));
  for (std::size_t left = field.vector->size(at); left > 0; --left, element += field.width)
    texts.push_back(TextOf(element, field));
  return texts;
}

// A list element for ValidateList. Its text is the record's type.
struct Element {
  const ProtoItem* item;
  operator std::string_view() const { return item->Type().name; }
};
std::vector<Element> ElementsOf(const char* at) {
  std::vector<Element> elements;
  auto& list = At<AnyList>(at);
  for (std::size_t i = 0; i < list.size(); ++i) elements.push_back({list.Item(i).Get()});
  return elements;
}

}  // namespace

bool Validations::ValidateWith(const ProtoItem* actual, const ProtoItem* expected, const HandleValidationError& handle,
                               const std::string& path) {
  if (!actual && !expected) return true;
  if (!actual || !expected || &actual->Type() != &expected->Type()) {
    auto nameOf = [](const ProtoItem* item) { return item ? std::string(item->Type().ShortName()) : "null"; };
    const char* what = !actual ? "Actual Missing" : !expected ? "Actual Found" : "Field does not match";
    handle({path, nameOf(expected), nameOf(actual), what, actual});
    return false;
  }
  bool result = true;
  for (const TypeInfo* type = &actual->Type(); type; type = type->base) {
    for (const FieldInfo& field : type->fields) {
      const char *is = reinterpret_cast<const char*>(actual) + field.offset,
                 *shouldBe = reinterpret_cast<const char*>(expected) + field.offset;
      std::string fieldPath = path.empty() ? std::string(field.name) : Concat(path, ".", field.name);
      if (field.kind == FieldKind::Item && field.form == FieldForm::Single) {
        result &= ValidateWith(At<AnyPtr>(is).Get(), At<AnyPtr>(shouldBe).Get(), handle, fieldPath);
      } else if (field.kind == FieldKind::Item) {
        auto actualItems = ElementsOf(is), expectedItems = ElementsOf(shouldBe);
        result &= ValidateList(
            &actualItems, &expectedItems, handle,
            [](Element a, Element b, auto& report, auto& place) { return ValidateWith(a.item, b.item, report, place); },
            fieldPath);
      } else if (field.form != FieldForm::Single) {
        auto actualTexts = TextsOf(is, field), expectedTexts = TextsOf(shouldBe, field);
        result &= ValidatePrimitiveList(&actualTexts, &expectedTexts, handle, fieldPath);
      } else if (std::string has = TextOf(is, field), needs = TextOf(shouldBe, field); has != needs) {
        handle({fieldPath, needs, has, "Field does not match", actual});
        result = false;
      }
    }
  }
  return result;
}

}  // namespace kestrun
