#pragma once
#include <optional>

namespace lumaro {

// One server environment and where it answers. "mock" stands for none: the game answers itself.
struct EndPointConfig {
  std::string name, host;
  int port = 443;
  bool IsMock() const { return host == "mock"; }
  static EndPointConfig Mock() { return {"mock", "mock", 0}; }
};

struct EndPoints {
  std::vector<EndPointConfig> EnvironmentEndPoints;
  std::string DefaultEnvironment;
  const EndPointConfig* Get(std::string_view name) const;
  const EndPointConfig* Default() const { return Get(DefaultEnvironment); }
};

// How to connect, as it was picked.
struct Login {
  EndPointConfig EndPoint;
};

// Decides for each session whether it is played with the server, and which. A login screen may decide instead.
class LoginPicker final : public Object {
 public:
  explicit LoginPicker(EndPoints endPoints, Callback<LoginPicker*> onShowPlayerLogin = {})
      : EndPoints(std::move(endPoints)), onShowPlayerLogin(std::move(onShowPlayerLogin)) {}

  Task<Login> PickLogin();
  void Online();
  void Mock();

  const lumaro::EndPoints EndPoints;

 private:
  void ShowPlayerLogin();
  void SetPicked(const EndPointConfig* endPoint);

  Callback<LoginPicker*> onShowPlayerLogin;
  std::optional<EndPointConfig> picked;
};

}  // namespace lumaro
