#pragma once

namespace lumaro::server {

class LocalServer;
class ServedFiles;

// The server's web addresses. They can be reached only from this machine:
//   GET /cms/NAME.gz and NAME.patch     GET /bundles/VERSION/Android/FILE     GET /images/NAME
//   GET /oauth/authorize
//   GET /probe     POST /control/NAME?value=...
//   /musickit/v1/...  the music service's web API     GET /musickit/developer-token
// Requests arrive on other threads and wait until Poll answers them on the server's thread.
class WebFront {
 public:
  WebFront(LocalServer& server, int wantedPort);  // port 0: the system chooses one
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
