/*
 * Builds a record of a type known only at run time, by walking the field tables in its TypeInfo
 * and writing through raw offsets. Make goes through the fields, Fill decides by kind and form how
 * much to write, and FillOne writes one plain value. Nested records lead back to Make through
 * MakeOneOf with a greater depth, which ends the recursion. The databases of the given root supply
 * ids of existing rows.
 */
#pragma once
#include <cstring>
#include <random>

#include "data/DrovikRoot.h"
#include "data/TypeInfo.h"
#include "logic/RuleRecords.h"

namespace lumaro::logic {

// Creates records with random values: small numbers, ids of rows, and nested records.
class Nonsense {
 public:
  Nonsense(DrovikRoot& root, std::mt19937& random) : root(root), random(random) {}

  Ptr<ProtoItem> Make(const TypeInfo& type, int depth = 0) {
    Ptr<ProtoItem> item = RecordMaker::MakeOne(type, root);
    // At depth 0 the fields of the direct base type keep the values from MakeOne, so a command
    // gets random fields of its own but no random base fields. Nested records have their base
    // fields filled, too.
    for (const TypeInfo* part = &type; part && (depth > 0 || part != type.base); part = part->base)
      for (const FieldInfo& field : part->fields)
        Fill(reinterpret_cast<char*>(item.get()) + field.offset, field, depth);
    return item;
  }

 private:
  void Fill(char* at, const FieldInfo& field, int depth) {
    // One field in eight also keeps its initial value.
    if (field.flags & TableOfRows || random() % 8 == 0) return;
    if (field.kind == FieldKind::Item) {
      // Records at depth 4 get no further records, so a type that contains itself still ends.
      if (depth > 3) return;
      if (field.form == FieldForm::Single) {
        *reinterpret_cast<AnyPtr*>(at) = MakeOneOf(*field.item, depth + 1);
      } else {
        for (unsigned count = random() % 3; count > 0; --count)
          reinterpret_cast<List<ProtoItem>*>(at)->Add(MakeOneOf(*field.item, depth + 1));
      }
    } else if (field.form == FieldForm::Single) {
      FillOne(at, field);
    } else if (field.vector) {
      std::size_t count = random() % 4;
      char* elements = static_cast<char*>(field.vector->resize(at, count));
      for (std::size_t i = 0; i < count; ++i) FillOne(elements + i * field.width, field);
    }
  }
  // Picks among the subtypes of the whole family, if it has any, rather than the declared type.
  Ptr<ProtoItem> MakeOneOf(const TypeInfo& type, int depth) {
    return Make(
        type.family && !type.family->subTypes.empty()
            ? *type.family->subTypes[random() % type.family->subTypes.size()]
            : type,
        depth);
  }
  void FillOne(char* at, const FieldInfo& field) {
    // A plain field that names a row type holds an id. Seven times in eight it gets the key of an
    // existing row, if there is one.
    const bool isReference = field.item && random() % 8;
    if (const ProtoItem* row = isReference ? AnyRow(*field.item) : nullptr) {
      const char* id = reinterpret_cast<const char*>(row) + row->Type().keyOffset;
      if (field.kind == FieldKind::String)
        *reinterpret_cast<std::string*>(at) = *reinterpret_cast<const std::string*>(id);
      else std::memcpy(at, id, field.width);
      return;
    }
    // Fifteen draws in sixteen give -1 to 10, and the rest spread over 64 bits.
    std::int64_t number =
        random() % 16 ? std::int64_t(random() % 12) - 1 : std::int64_t(std::uint64_t(random()) << 32 | random());
    switch (field.kind) {
      case FieldKind::String: *reinterpret_cast<std::string*>(at) = random() % 2 ? Concat(number) : ""; return;
      // Quarters give fractions: -1 becomes -0.25 and 10 becomes 2.5.
      case FieldKind::Float: *reinterpret_cast<float*>(at) = float(number) / 4; return;
      case FieldKind::Double: *reinterpret_cast<double*>(at) = double(number) / 4; return;
      case FieldKind::Bool: *reinterpret_cast<bool*>(at) = number & 1; return;
      case FieldKind::Bytes:
      case FieldKind::Guid:
      case FieldKind::Item: return;
      default: std::memcpy(at, &number, field.width);
    }
  }

  // Null if no database in use has rows of this type.
  const ProtoItem* AnyRow(const TypeInfo& type) {
    for (const auto& database : root.GetDbs())
      for (const FieldInfo& field : database->Type().fields) {
        // Types are compared by address. The first matching table decides: if it is empty, the
        // result is null and FillOne writes a random value instead.
        if (!(field.flags & TableOfRows) || field.item != &type) continue;
        const auto& rows = *reinterpret_cast<const AnyTable*>(reinterpret_cast<char*>(database.get()) + field.offset);
        return rows.empty() ? nullptr : rows.Item(random() % rows.size()).Get();
      }
    return nullptr;
  }

  DrovikRoot& root;
  std::mt19937& random;
};

}  // namespace lumaro::logic
