# What a build is told from outside its sources: lines NAME=value in one file. Whoever makes master tables for a build, or
# serves it, needs the same file: cmake -DSETTINGS=/secure/release.settings. Without one, a development build makes its own.
set(SETTINGS ${CMAKE_SOURCE_DIR}/settings.local CACHE FILEPATH "the build's settings, such as pass phrases")
set(PHRASES LOCAL_SAVE_PHRASE MASTER_PHRASE WEB_VIEW_PHRASE)   # and REQUEST_PHRASE

# Where the servers are: ..._RPC names a host, and its port if that isn't 5022. What a development build isn't told is
# on this machine.
set(WEB http://127.0.0.1:8460/)
set(KEYS ${CMAKE_SOURCE_DIR}/keys.local)   # of the server on this machine
set(LOCAL_ADDRESSES LOGIN_PAGE=${WEB}account/ TEST_LOGIN_PAGE=${WEB}account/ OLD_STORE=${WEB} OTHER_PAGES=${WEB}
    CHAT_ADDRESS=wss://127.0.0.1:8462/ IDENTITY_CLIENT=none IDENTITY_SERVICE=${WEB}identity/
    CONTACT_CODE=LSC001)
set(LOCAL_KEYS AUTHORITIES=${KEYS}/authority.pem REQUEST_KEY=${KEYS}/requests.pem)
foreach(environment DEVELOPMENT STAGING TEST PRODUCTION)
  list(APPEND LOCAL_ADDRESSES ${environment}_API=https://127.0.0.1:8461/ ${environment}_RPC=localhost
       ${environment}_STORE=${WEB} ${environment}_WEB=${WEB})
endforeach()
list(TRANSFORM LOCAL_ADDRESSES REPLACE "=.*" "" OUTPUT_VARIABLE ADDRESSES)

if(NOT DEVELOPMENT AND NOT EXISTS ${SETTINGS})
  message(FATAL_ERROR "${SETTINGS} is missing: a release needs the pass phrases of its servers")
endif()
if(DEVELOPMENT)
  if(NOT EXISTS ${SETTINGS})
    file(WRITE ${SETTINGS} "")
  endif()
  file(READ ${SETTINGS} settings)
  foreach(name ${PHRASES} REQUEST_PHRASE)
    if(NOT "\n${settings}" MATCHES "\n${name}=")
      file(READ /dev/urandom random LIMIT 16 HEX)
      file(APPEND ${SETTINGS} "${name}=${random}\n")
    endif()
  endforeach()
  set(make_keys ${CMAKE_SOURCE_DIR}/tools/make_keys)
  if(${make_keys} IS_NEWER_THAN ${KEYS}/requests.pem)   # or there are none yet
    execute_process(COMMAND ${make_keys} ${KEYS} OUTPUT_QUIET ERROR_QUIET COMMAND_ERROR_IS_FATAL ANY)
  endif()
endif()
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${SETTINGS})

file(READ ${SETTINGS} settings)
if(DEVELOPMENT)
  list(JOIN LOCAL_ADDRESSES "\n" defaults)
  list(JOIN LOCAL_KEYS "\n" default_keys)
  string(APPEND settings "\n${defaults}\n${default_keys}")   # the first line that names a setting holds
endif()

# Services that count events, each with its key, and the page where the store takes reviews. A build that names none tells
# nobody anything, and asks for no review.
set(COUNTING ANALYTICS_SERVICE ANALYTICS_KEY ATTRIBUTION_SERVICE ATTRIBUTION_KEY)
foreach(name ${COUNTING} REVIEW_PAGE)
  string(APPEND settings "\n${name}=none")
endforeach()

# PEM files that travel with the game. AUTHORITIES: whom the servers' certificates must come from; without it, whom the
# phone trusts. REQUEST_KEY: the public key with which requests are enciphered.
function(ship setting file)
  if("\n${settings}" MATCHES "\n${setting}=([^\r\n]+)")
    configure_file(${CMAKE_MATCH_1} ${CMAKE_SOURCE_DIR}/content/${file} COPYONLY)
  else()
    file(REMOVE ${CMAKE_SOURCE_DIR}/content/${file})
  endif()
endfunction()
ship(AUTHORITIES authorities.pem)
if(NOT DEVELOPMENT AND NOT "\n${settings}" MATCHES "\nAUTHORITIES=")
  message(WARNING "${SETTINGS} names no AUTHORITIES: this release will trust whom each phone trusts")
endif()
ship(REQUEST_KEY request_key.pem)

# A header that only `source` can include.
function(settings_header name source)
  set(header "// Made from the build's settings.\n")
  foreach(setting ${ARGN})
    if(NOT "\n${settings}" MATCHES "\n${setting}=([^\r\n]+)")
      message(FATAL_ERROR "${SETTINGS} lacks ${setting}")
    endif()
    string(APPEND header "static constexpr char ${setting}[] = R\"~~(${CMAKE_MATCH_1})~~\";\n")
  endforeach()
  set(old_header "")
  if(EXISTS ${CMAKE_BINARY_DIR}/settings/${name})
    file(READ ${CMAKE_BINARY_DIR}/settings/${name} old_header)
  endif()
  if(NOT old_header STREQUAL header)
    file(WRITE ${CMAKE_BINARY_DIR}/settings/${name} "${header}")
  endif()
  set_source_files_properties(${CMAKE_SOURCE_DIR}/${source} PROPERTIES INCLUDE_DIRECTORIES ${CMAKE_BINARY_DIR}/settings)
endfunction()
settings_header(phrases.h game/save/cipher.cpp ${PHRASES})
settings_header(requests.h game/net/legacy/ciphers.cpp REQUEST_PHRASE)
settings_header(addresses.h game/net/network_define.cpp ${ADDRESSES})
settings_header(services.h game/platform/event_service.cpp ${COUNTING})
settings_header(reviews.h game/ui/dialogs/review_utility.cpp REVIEW_PAGE)
