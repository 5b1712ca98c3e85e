#pragma once
// Changes single fields of records, for fuzz targets. The result can still be decoded, so it reaches the code that uses
// the record.
#include "core/testing/Fuzz.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "data/testing/RandomRecord.h"
#include "model/all.h"

extern "C" std::size_t LLVMFuzzerMutate(std::uint8_t* data, std::size_t size, std::size_t most);

namespace kestrun {

class RecordMutator {
 public:
  explicit RecordMutator(unsigned seed) : random(seed), filler(random) {}

  bool OneIn(unsigned count) { return random() % count == 0; }
  Ptr<ProtoItem> Make(const TypeInfo& type) { return filler.Make(type); }

  // Decodes a record and changes up to three of its fields. Makes a new record if the bytes cannot be decoded.
  Bytes Changed(const TypeInfo& type, FuzzInput bytes) {
    DrovikRoot root;
    Ptr<ProtoItem> record;
    try {
      if (!bytes.empty() && !OneIn(16)) record = FromBytes(bytes, type.base ? *type.base : type, root);
    } catch (const Error&) {
    }
    if (!record) {
      record = Make(type);
      UseKnownIds(*record);
    }
    for (auto changes = 1 + random() % 3; changes > 0; --changes) Change(*record);
    return ToBytes(*record);
  }

  // For LLVMFuzzerCustomMutator: replaces the input by these bytes. If they do not fit, the fuzzer changes the input
  // itself.
  static std::size_t Replace(std::span<std::uint8_t> input, std::size_t most, FuzzInput start, FuzzInput rest) {
    FreeReleased();
    if (start.size() + rest.size() > most) return LLVMFuzzerMutate(input.data(), input.size(), most);
    std::ranges::copy(rest, std::ranges::copy(start, input.data()).out);
    return start.size() + rest.size();
  }

  std::mt19937 random;
  std::vector<std::string> texts{"", "a", "0", "-1", "en", "🎵", std::string(300, 'x'), "<b>", "[score]", "\n", "%s"};

 private:
  // ---- Walking through the fields
  static void ForFields(ProtoItem& item, const std::function<void(char* at, const FieldInfo& field)>& visit) {
    for (const TypeInfo* type = &item.Type(); type; type = type->base)
      for (const FieldInfo& field : type->fields) visit(reinterpret_cast<char*>(&item) + field.offset, field);
  }
  static void ForItems(char* at, const FieldInfo& field, const std::function<void(ProtoItem& inner)>& visit) {
    if (field.form == FieldForm::Single) {
      if (ProtoItem* inner = reinterpret_cast<AnyPtr*>(at)->Get()) visit(*inner);
      return;
    }
    auto& list = *reinterpret_cast<AnyList*>(at);
    for (std::size_t index = 0; index < list.size(); ++index) visit(*list.Item(index).Get());
  }
  static void ForElements(char* at, const FieldInfo& field, const std::function<void(char* element)>& visit) {
    if (field.form == FieldForm::Single) return visit(at);
    char* element = static_cast<char*>(field.vector->data(at));
    for (std::size_t left = field.vector->size(at); left > 0; --left, element += field.width) visit(element);
  }

  // ---- Changes
  // Replaces ids by ids of rows that exist.
  void UseKnownIds(ProtoItem& item, int depth = 0) {
    ForFields(item, [&](char* at, const FieldInfo& field) {
      if (field.kind == FieldKind::Item) {
        ForItems(at, field, [&](ProtoItem& inner) {
          if (depth < 20) UseKnownIds(inner, depth + 1);
        });
      } else if (field.item && !OneIn(4)) {
        ForElements(at, field, [&](char* element) { SetKnownId(element, field); });
      }
    });
  }

  void Change(ProtoItem& item, int depth = 0) {
    std::vector<std::pair<char*, const FieldInfo*>> fields;
    ForFields(item, [&](char* at, const FieldInfo& field) { fields.emplace_back(at, &field); });
    if (fields.empty()) return;
    const auto [at, field] = fields[random() % fields.size()];
    if (field->kind == FieldKind::Item) return ChangeItem(at, *field, depth);
    if (field->form == FieldForm::Single) return ChangeValue(at, *field);
    std::size_t count = field->vector->size(at);
    if (count > 0 && !OneIn(3))
      return ChangeValue(static_cast<char*>(field->vector->data(at)) + random() % count * field->width, *field);
    count = random() % (OneIn(16) ? 2000 : 5);
    char* element = static_cast<char*>(field->vector->resize(at, count));
    for (; count > 0; --count, element += field->width) ChangeValue(element, *field);
  }

  void ChangeItem(char* at, const FieldInfo& field, int depth) {
    if (field.form == FieldForm::Single) {
      auto& inner = *reinterpret_cast<Ptr<ProtoItem>*>(at);
      if (inner && !OneIn(8)) Change(*inner, depth + 1);
      else if (inner && OneIn(2)) inner = nullptr;
      else if (depth < 6) inner = filler.Make(*field.item, 2);
      return;
    }
    auto& list = *reinterpret_cast<List<ProtoItem>*>(at);
    const std::size_t count = list.size();
    if (count > 0 && !OneIn(3)) return Change(list[random() % count], depth + 1);
    if (count > 0 && OneIn(3)) return list.RemoveAt(random() % count);
    const Ptr<ProtoItem> added =
        count > 0 && OneIn(2) ? Ptr<ProtoItem>(&list[random() % count]) : filler.Make(*field.item, 2);
    for (int copies = OneIn(16) ? 300 : 1; copies > 0; --copies) {
      if (field.flags & TableOfRows) reinterpret_cast<Table<ProtoItem>*>(at)->Add(added);
      else list.Add(added);
    }
  }

  void ChangeValue(char* at, const FieldInfo& field) {
    if (field.item && !OneIn(4)) return SetKnownId(at, field);
    switch (field.kind) {
      case FieldKind::String: *reinterpret_cast<std::string*>(at) = texts[random() % texts.size()]; return;
      case FieldKind::Bytes: reinterpret_cast<std::optional<Bytes>*>(at)->emplace(random() % 24); return;
      case FieldKind::Guid: *reinterpret_cast<DrovikGuid*>(at) = {random(), random()}; return;
      case FieldKind::Bool: *reinterpret_cast<bool*>(at) = OneIn(2); return;
      case FieldKind::Float: return SetReal<float>(at);
      case FieldKind::Double: return SetReal<double>(at);
      case FieldKind::Enum:
        if (const EnumInfo* names = field.enumeration; names && !names->values.empty() && !OneIn(4))
          return SetWhole(at, field, static_cast<std::uint64_t>(names->values[random() % names->values.size()].value));
        [[fallthrough]];
      default: SetWhole(at, field, AnyNumber());
    }
  }

  std::uint64_t AnyNumber() {
    const std::uint64_t small = random() % 64, limit = 1ull << (random() % 64);
    const std::uint64_t numbers[] = {small, limit, limit - 1, ~small, random()};
    return numbers[random() % std::size(numbers)];
  }
  static void SetWhole(char* at, const FieldInfo& field, std::uint64_t number) {
    std::memcpy(at, &number, field.width);
  }
  template <class Real>
  void SetReal(char* at) {
    using Limits = std::numeric_limits<Real>;
    const Real numbers[] = {
        0,
        1,
        -1,
        Real(0.5),
        Limits::min(),
        Limits::max() / 8,
        Limits::lowest() / 8,
        Limits::quiet_NaN(),
        Limits::infinity(),
        Real(random() % 1000) / 7};
    *reinterpret_cast<Real*>(at) = numbers[random() % std::size(numbers)];
  }

  // Sets the id of any row that such a field can refer to.
  void SetKnownId(char* at, const FieldInfo& field) {
    std::vector<const AnyTable*> tables;
    for (const auto& database : DefaultRoot().GetDbs())
      for (const FieldInfo& each : database->Type().fields) {
        if (!(each.flags & TableOfRows)) continue;
        if (each.item != field.item && each.item->base != field.item && field.item->base != each.item) continue;
        const char* table = reinterpret_cast<const char*>(database.get()) + each.offset;
        if (reinterpret_cast<const AnyTable*>(table)->size() > 0)
          tables.push_back(reinterpret_cast<const AnyTable*>(table));
      }
    if (tables.empty()) return;
    const AnyTable& table = *tables[random() % tables.size()];
    const ProtoItem& row = *table.Item(random() % table.size()).Get();
    const char* id = reinterpret_cast<const char*>(&row) + row.Type().keyOffset;
    if (field.kind == FieldKind::String)
      *reinterpret_cast<std::string*>(at) = *reinterpret_cast<const std::string*>(id);
    else std::memcpy(at, id, field.width);
  }

  RandomFiller filler;
};

}  // namespace kestrun
