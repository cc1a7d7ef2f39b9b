#pragma once
class World;

// Gives the game the services of a phone, played on this machine. To be called before anybody asks for one.
void addPhone(World &world);
