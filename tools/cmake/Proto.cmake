# Each schema in proto/ becomes message and service code, made at build time.
# Includes read like those of hand-written code: "proto/user.pb.h".
pkg_check_modules(GRPC REQUIRED IMPORTED_TARGET grpc++ protobuf)
find_program(PROTOC protoc REQUIRED)
find_program(GRPC_PLUGIN grpc_cpp_plugin REQUIRED)
file(GLOB SCHEMAS CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/proto/*.proto)
set(generated)
foreach(schema ${SCHEMAS})
  cmake_path(GET schema STEM name)
  set(made ${CMAKE_BINARY_DIR}/proto/${name}.pb.cc ${CMAKE_BINARY_DIR}/proto/${name}.grpc.pb.cc)
  add_custom_command(
    OUTPUT ${made} ${CMAKE_BINARY_DIR}/proto/${name}.pb.h ${CMAKE_BINARY_DIR}/proto/${name}.grpc.pb.h
    COMMAND ${PROTOC} -I${CMAKE_SOURCE_DIR} --cpp_out=${CMAKE_BINARY_DIR} --grpc_out=${CMAKE_BINARY_DIR}
            --plugin=protoc-gen-grpc=${GRPC_PLUGIN} ${schema}
    DEPENDS ${SCHEMAS} COMMENT "Schema ${name}")
  list(APPEND generated ${made})
endforeach()
if(generated)
  add_library(schemas OBJECT ${generated})
  if(SANITIZERS)   # nobody looks for mistakes in made code: without their help it compiles five times as fast
    set_target_properties(schemas PROPERTIES COMPILE_OPTIONS "-pthread;-O0")
  endif()
  target_compile_options(schemas PRIVATE -w)
  target_link_libraries(schemas PUBLIC PkgConfig::GRPC)
  target_include_directories(schemas PUBLIC ${CMAKE_BINARY_DIR})
else()
  add_library(schemas INTERFACE)
  target_link_libraries(schemas INTERFACE PkgConfig::GRPC)
endif()
