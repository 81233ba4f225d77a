# What we did not write. All are Debian packages: tools/setup lists them.
find_package(PkgConfig REQUIRED)
pkg_check_modules(SYSTEM REQUIRED IMPORTED_TARGET icu-uc icu-i18n libcurl openssl libzip zlib)
find_package(nlohmann_json REQUIRED)
find_package(Boost 1.74 REQUIRED)   # Beast alone, for the web: headers only
find_package(Threads REQUIRED)
add_library(system_libraries INTERFACE)
target_link_libraries(system_libraries INTERFACE PkgConfig::SYSTEM Threads::Threads)
target_include_directories(system_libraries SYSTEM INTERFACE ${Boost_INCLUDE_DIRS})

pkg_check_modules(PHONE REQUIRED IMPORTED_TARGET sdl2 SDL2_mixer freetype2 harfbuzz glesv2 egl libpng libjpeg pugixml bullet)
add_library(phone_libraries INTERFACE)
set_target_properties(PkgConfig::PHONE PROPERTIES INTERFACE_COMPILE_OPTIONS "")   # the mixer redefines _XOPEN_SOURCE
target_link_libraries(phone_libraries INTERFACE PkgConfig::PHONE system_libraries)

pkg_check_modules(SERVER REQUIRED IMPORTED_TARGET sqlite3)
add_library(server_libraries INTERFACE)
target_link_libraries(server_libraries INTERFACE PkgConfig::SERVER)
