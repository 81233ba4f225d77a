// The thread sanitizer looks for races while tests run. It needs the package llvm-16, to tell one place from another:
//
//   tools/build thread -DTHREAD_SANITIZER=ON all && tools/run_tests thread Wandering     # then Calls, Chat, Downloads ...

extern "C" const char* __tsan_default_options() { return "ignore_noninstrumented_modules=1"; }

// gRPC hands a call from thread to thread in ways that the sanitizer doesn't see. What the game's server does while it
// answers stays under its eyes.
extern "C" const char* __tsan_default_suppressions() {
  return "race:RpcServer::Generic::CreateReactor\n"
         "race:OneCall::OnDone\n"
         "race:FinishOp\n"
         "race:SetFinishInterceptionHookPoint\n"
         "race:grpc::internal::RpcMethodHandler\n";   // the servers of tests alone
}
