#pragma once

namespace lumaro {

// A developer's stored login for a test account.
struct QuickLogin {
  std::string username, environment;
  std::string vorla{};
  DateTime lastUsed{};

  std::string GetDescription() const { return Concat(username, " on ", environment); }
  bool operator==(const QuickLogin& other) const {
    return username == other.username && environment == other.environment;
  }
};

// The quick logins of this device, the latest first. Each change is written to a file, which contains account tokens.
// Only a developer's build reads or writes it.
class QuickLogins final : public Object {
 public:
  static constexpr std::size_t MAX_LOGINS = 20;
  QuickLogins();

  const std::vector<QuickLogin>& Logins() const { return logins; }
  void AddLogin(const QuickLogin& login);  // replaces an equal one
  void Use(QuickLogin login);
  void DeleteLogin(QuickLogin login);
  void DeleteAllLogins();

 private:
  void SortAndSave();
  const std::string path;
  std::vector<QuickLogin> logins;
};

}  // namespace lumaro
