/*
 * Starts the game and passes addPhone along to supply its services.
 */
#include "addPhone.h"
#include "main/start.h"

int main(int count, char **arguments) {
    return start(count, arguments, addPhone);
}
