#include "server/door.h"

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>

namespace game::server {

namespace asio = boost::asio;
using asio::ip::tcp;

struct Door::Parts {
  void LetIn() {
    acceptor.async_accept([this](boost::system::error_code fault, tcp::socket socket) {
      if (fault == asio::error::operation_aborted) return;
      if (!fault) {
        socket.non_blocking(true, fault);
        welcome(socket.release());
        return LetIn();
      }
      rest.expires_after(std::chrono::milliseconds(100));
      rest.async_wait([this](boost::system::error_code) { LetIn(); });
    });
  }
  tcp::acceptor acceptor;
  asio::steady_timer rest;
  std::function<void(int)> welcome;
};

Door::Door(asio::io_context& io, int port, std::function<void(int)> welcome) try
    : parts_(new Parts{tcp::acceptor(io), asio::steady_timer(io), std::move(welcome)}) {
  tcp::acceptor& acceptor = parts_->acceptor;
  acceptor.open(tcp::v4());
  acceptor.set_option(tcp::acceptor::reuse_address(true));
  // Those who come in inherit these: a short reply doesn't wait until what came before has been confirmed, and the system
  // keeps little for whoever listens slowly, so that he is seen to listen.
  acceptor.set_option(tcp::no_delay(true));
  acceptor.set_option(asio::socket_base::send_buffer_size(64 * 1024));
  acceptor.bind({asio::ip::make_address("127.0.0.1"), static_cast<uint16_t>(port)});
  acceptor.listen(1024);   // a first start asks for hundreds of files at once
  parts_->LetIn();
} catch (const boost::system::system_error& e) {
  throw std::runtime_error("port " + std::to_string(port) + ": " + e.what());
}
Door::~Door() = default;
int Door::port() const { return parts_->acceptor.local_endpoint().port(); }

}  // namespace game::server
