#pragma once
#include "core/collections/ListQueries.h"
#include "game/devtools/console/menu/IMenuItem.h"

// The kinds of entries in the console's menu.
namespace lumaro {

class FolderMenuItem final : public IMenuItem {
 public:
  explicit FolderMenuItem(std::string name) { Name = std::move(name); }
  MenuItemType ItemType() const override { return MenuItemType::Folder; }
  std::string GetRawLinkName() const override { return Name + "/"; }
};

class ButtonMenuItem final : public IMenuItem {
 public:
  explicit ButtonMenuItem(Callback<> activateCallback) { ActivateCallback = std::move(activateCallback); }
  MenuItemType ItemType() const override { return MenuItemType::Button; }
};

class ToggleMenuItem final : public IMenuItem {
 public:
  ToggleMenuItem(Callback<> activateCallback, Func<bool> getAction) {
    ActivateCallback = std::move(activateCallback);
    GetValueCallback = std::move(getAction);
  }
  MenuItemType ItemType() const override { return MenuItemType::Toggle; }
  std::string GetLinkName() const override { return (GetValueCallback && GetValueCallback() ? "☑ " : "☐ ") + Name; }
};

// Shows a value. Each press selects the next item of the list. T is a number, a text or an enumeration.
template <class T>
class ListMenuItem : public IMenuItem {
 public:
  ListMenuItem(std::vector<T> choices, Callback<T> setItemCallback, Func<T> getItemCallback)
      : items(std::move(choices)),
        SetItemCallback(std::move(setItemCallback)),
        GetItemCallback(std::move(getItemCallback)) {}

  MenuItemType ItemType() const override { return MenuItemType::Enum; }
  std::string GetRawLinkName() const override {
    if constexpr (std::is_enum_v<T>) return Concat(Name, " > ", EnumName(GetItemCallback()));
    else return Concat(Name, " > ", GetItemCallback());
  }
  // This class does not use ActivateCallback, because a callback to the item itself would keep it in memory for ever.
  bool HasCallback() const override { return Children.empty(); }
  void TriggerCallback() override {
    if (HasCallback()) Next();
  }

  // Selects the first item after the last one, or when the current value is not in the list.
  void Next() {
    if (!items.empty()) SetItemCallback(GetSafeWrapped(items, IndexOf(items, GetItemCallback()) + 1));
  }

 private:
  std::vector<T> items;
  Callback<T> SetItemCallback;
  Func<T> GetItemCallback;
};

template <class T>
using ArrayMenuItem = ListMenuItem<T>;

// Selects the named values of an enumeration one after the other, in ascending order.
template <class T>
requires std::is_enum_v<T> class EnumMenuItem final : public ListMenuItem<T> {
 public:
  EnumMenuItem(Callback<T> setEnumCallback, Func<T> getEnumCallback)
      : ListMenuItem<T>(NamedValues(), std::move(setEnumCallback), std::move(getEnumCallback)) {}

 private:
  static std::vector<T> NamedValues() {
    std::vector<T> values;
    for (int number = 0; number <= kLargestNamedValue<T>; ++number)
      if (!EnumName(static_cast<T>(number)).empty()) values.push_back(static_cast<T>(number));
    return values;
  }
};

}  // namespace lumaro
