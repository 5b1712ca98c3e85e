#pragma once

namespace lumaro::server {

class LocalServer;
class ServedFiles;

// The server's web side, on this machine only:
//   GET /cms/NAME.gz and NAME.patch     GET /bundles/VERSION/Android/FILE     GET /images/NAME
//   GET /oauth/authorize
//   GET /probe     POST /control/NAME?value=...
//   /musickit/v1/...  the music service's web API     GET /musickit/developer-token
// Requests arrive on threads of their own, and wait until Poll has served them on the server's.
class WebFront {
 public:
  WebFront(LocalServer& server, int wantedPort);  // 0: the system chooses one
  ~WebFront();
  int Port() const { return port; }
  void Poll();

 private:
  struct Door;
  ServedFiles& files;
  const std::unique_ptr<Door> door;
  int port = 0;
};

}  // namespace lumaro::server
